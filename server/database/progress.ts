import type { Server } from '@server/http';
import { findFriend, progressOfFriend } from '@server/rules/friend-days';
import { z } from 'zod';
import { type ProgressEntry, progressEntry } from '@/api/progress-schemas';
import { type DateKey, dateKeyOf, rangeDays } from '@/store/days';
import { record } from './database';

const progressRow = z.object({ entry: record(progressEntry) });

/** One person's days from the first to the last, as far as their phone has sent them. */
export function readDays(
  { data, now }: Server,
  accountId: string,
  from: DateKey,
  to: DateKey,
): ProgressEntry[] {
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

/**
 * False when the day stays as it was: a phone that has just been set up knows nothing of the past
 * and sends empty days, which must not wipe out what was measured.
 */
export function saveDay(server: Server, accountId: string, entry: ProgressEntry): boolean {
  const [known] = readDays(server, accountId, entry.date, entry.date);
  if (known && wasMeasured(known) && !wasMeasured(entry)) return false;
  server.data.run(
    'INSERT OR REPLACE INTO progress (account_id, date, entry) VALUES (?, ?, ?)',
    accountId,
    entry.date,
    JSON.stringify(entry),
  );
  return true;
}
