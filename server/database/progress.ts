import type { Server } from '@server/http';
import { findFriend, progressOfFriend } from '@server/rules/friend-days';
import { z } from 'zod';
import { type ProgressEntry, ProgressEntrySchema } from '@/api/progress-schemas';
import { type DateKey, dateKeyOf, rangeDays } from '@/store/days';
import { record } from './database';

const progressRow = z.object({
  entry: record(ProgressEntrySchema.extend({ sessionId: z.string().optional() })),
});
/** A day, and the sign-in of the phone that sent it. */
type SentDay = z.output<typeof progressRow>['entry'];

/** One person's days from the first to the last, as far as their phone has sent them. */
export function readDays(
  { data, now }: Server,
  accountId: string,
  from: DateKey,
  to: DateKey,
): SentDay[] {
  const friend = findFriend(accountId);
  if (friend) {
    const today = dateKeyOf(now());
    return rangeDays(from, to < today ? to : today).map((date) =>
      progressOfFriend(friend, date, now()),
    );
  }
  return data
    .all(
      progressRow,
      'SELECT entry FROM progress WHERE account_id = ? AND date BETWEEN ? AND ? ORDER BY date',
      accountId,
      from,
      to,
    )
    .map(({ entry }) => entry);
}

function wasMeasured({ steps, activeMinutes, workoutsCompleted, score }: ProgressEntry): boolean {
  return [steps, activeMinutes, workoutsCompleted, score].some((value) => value !== null);
}

/** From what says most about a day to what says least. A day of rest is always chosen. */
const knowledgeOf = ({ state, score, workoutsCompleted, steps }: ProgressEntry) => [
  ['pending', 'no-plan', 'scored', 'rest'].indexOf(state),
  score ?? 0,
  workoutsCompleted ?? 0,
  steps ?? 0,
];

function knowsLess(one: ProgressEntry, other: ProgressEntry): boolean {
  const known = knowledgeOf(other);
  const difference = knowledgeOf(one)
    .map((value, index) => value - (known[index] ?? 0))
    .find((each) => each !== 0);
  return difference !== undefined && difference < 0;
}

/**
 * Why the day stays as it was; null when it was taken. A phone that has just been set up, or that
 * its owner leaves at home, must not wipe out what another one has measured.
 */
export function saveDay(
  server: Server,
  { accountId, sessionId }: { accountId: string; sessionId: string },
  entry: ProgressEntry,
): 'not_come_yet' | 'measured_before' | null {
  const { date, timezone } = entry;
  const now = server.now();
  if (date > dateKeyOf(now, timezone)) return 'not_come_yet';
  const [known] = readDays(server, accountId, date, date);
  if (known && wasMeasured(known) && !wasMeasured(entry)) return 'measured_before';
  if (known && known.sessionId !== sessionId && knowsLess(entry, known)) return 'measured_before';
  // The phone's own clock may be wrong.
  const sent: SentDay = { ...entry, deviceUpdatedAt: now.toISOString(), sessionId };
  server.data.run(
    'INSERT OR REPLACE INTO progress (account_id, date, entry) VALUES (?, ?, ?)',
    accountId,
    date,
    JSON.stringify(sent),
  );
  return null;
}
