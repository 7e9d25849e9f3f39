import type { Server } from '@server/http';
import { findFriend, progressOfFriend } from '@server/rules/friend-days';
import { z } from 'zod';
import { type ProgressEntry, ProgressEntrySchema } from '@/api/progress-schemas';
import { type DateKey, dateKeyOf, rangeDays } from '@/store/days';
import { jsonColumn } from './database';

const progressRow = z.object({
  entry: jsonColumn(ProgressEntrySchema.extend({ sessionId: z.string().optional() })),
});
/** A day with the session of the phone that uploaded it. */
type StoredDay = z.output<typeof progressRow>['entry'];

/** The uploaded days of an account within a range, or the invented ones of a friend. */
export function readDays(
  { data, now }: Server,
  accountId: string,
  from: DateKey,
  to: DateKey,
): StoredDay[] {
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

/** Values to compare two entries of a day by, most important first. */
const completeness = ({ state, score, workoutsCompleted, steps }: ProgressEntry) => [
  ['pending', 'no-plan', 'scored', 'rest'].indexOf(state),
  score ?? 0,
  workoutsCompleted ?? 0,
  steps ?? 0,
];

function isLessComplete(entry: ProgressEntry, other: ProgressEntry): boolean {
  const otherValues = completeness(other);
  const difference = completeness(entry)
    .map((value, index) => value - (otherValues[index] ?? 0))
    .find((each) => each !== 0);
  return difference !== undefined && difference < 0;
}

/**
 * Returns null if the entry was saved, or else the reason why it was not. A phone that is new or
 * was left at home must not overwrite what another phone has measured.
 */
export function saveDay(
  server: Server,
  { accountId, sessionId }: { accountId: string; sessionId: string },
  entry: ProgressEntry,
): 'not_come_yet' | 'measured_before' | null {
  const { date, timezone } = entry;
  const now = server.now();
  if (date > dateKeyOf(now, timezone)) return 'not_come_yet';
  const [saved] = readDays(server, accountId, date, date);
  if (saved && wasMeasured(saved) && !wasMeasured(entry)) return 'measured_before';
  if (saved && saved.sessionId !== sessionId && isLessComplete(entry, saved)) {
    return 'measured_before';
  }
  // The server's time, since the clock of the phone may be wrong.
  const stored: StoredDay = { ...entry, deviceUpdatedAt: now.toISOString(), sessionId };
  server.data.run(
    'INSERT OR REPLACE INTO progress (account_id, date, entry) VALUES (?, ?, ?)',
    accountId,
    date,
    JSON.stringify(stored),
  );
  return null;
}
