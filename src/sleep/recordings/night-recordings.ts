import type { DateKey } from '@/store/days';
import type { SleepRecordingRow } from '@/store/rows';
import type { Store } from '@/store/types';
import { withWorkoutOwnerLock } from '@/store/write-chains';

const FULL_RECORDING_RETENTION_MS = 86_400_000;

export const hasExpired = ({ expiresAt }: { expiresAt: string }, now: Date) =>
  expiresAt <= now.toISOString();

/** Those of the night that was saved last for that day, the earliest first. */
export async function getNightRecordings(
  store: Store,
  ownerId: string,
  date: DateKey,
  now = new Date(),
): Promise<SleepRecordingRow[]> {
  const rows = await store.all('sleep_recording', {
    where: { ownerId, date },
    orderBy: { column: 'startedAt' },
  });
  const kept = rows.filter((row) => !hasExpired(row, now));
  const latest = kept
    .map(({ createdAt }) => createdAt)
    .sort()
    .at(-1);
  return kept.filter(({ createdAt }) => createdAt === latest);
}

/** The days from one to the other that can still be listened to. */
export async function getNightRecordingDates(
  store: Store,
  ownerId: string,
  from: DateKey,
  to: DateKey,
  now = new Date(),
): Promise<DateKey[]> {
  const rows = await store.all('sleep_recording', {
    where: { ownerId },
    between: { column: 'date', from, to },
    orderBy: { column: 'date' },
  });
  return [...new Set(rows.filter((row) => !hasExpired(row, now)).map(({ date }) => date))];
}

/**
 * Saved again, a recording takes the place of itself; the answer is the address of the file that it
 * replaced. All recordings of a night are saved with the same `now`.
 */
export function saveNightRecordingSegment(
  store: Store,
  recording: {
    ownerId: string;
    date: DateKey;
    uri: string;
    /** In ms. */
    startedAt: number;
    /** As the start when nobody knows how long it lasts. */
    endedAt: number;
  },
  now = new Date(),
): Promise<string | null> {
  const { ownerId, date, uri, startedAt, endedAt } = recording;
  const id = `nseg_${ownerId}_${date}_${startedAt}`;
  return withWorkoutOwnerLock(store, ownerId, async (store) => {
    const before = await store.get('sleep_recording', id);
    await store.upsert('sleep_recording', {
      id,
      ownerId,
      date,
      uri,
      startedAt: new Date(startedAt).toISOString(),
      endedAt: new Date(endedAt).toISOString(),
      expiresAt: new Date(now.getTime() + FULL_RECORDING_RETENTION_MS).toISOString(),
      createdAt: now.toISOString(),
    });
    return before && before.uri !== uri ? before.uri : null;
  });
}
