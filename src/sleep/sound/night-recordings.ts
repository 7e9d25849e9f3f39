import type { DateKey } from '@/store/days';
import type { SleepRecordingRow } from '@/store/tables/sleep';
import type { Change, Store } from '@/store/types';

export const FULL_RECORDING_RETENTION_MS = 86_400_000;

const instantOf = (ms: number) => new Date(ms).toISOString();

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

/** A recording that has ended; times are in ms. */
type EndedRecording = { uri: string | null; startedAt: number; durationMs: number | null };

/**
 * To be written together with their night. Those that are saved at the same instant, in ms, are
 * listed together; without a file there is nothing to list.
 */
export function recordingsChange(
  night: { ownerId: string; date: DateKey; finishedAt: number },
  recordings: readonly EndedRecording[],
  savedAt = night.finishedAt,
): Change {
  const { ownerId, date, finishedAt } = night;
  const rows = recordings.flatMap(({ uri, startedAt, durationMs }): SleepRecordingRow[] => {
    // What runs on when somebody is up is none of the night's.
    if (!uri || startedAt > finishedAt) return [];
    const endedAt = Math.min(finishedAt, startedAt + (durationMs ?? 0));
    return [
      {
        id: `nseg_${ownerId}_${date}_${startedAt}`,
        ownerId,
        date,
        uri,
        startedAt: instantOf(startedAt),
        endedAt: instantOf(endedAt),
        expiresAt: instantOf(savedAt + FULL_RECORDING_RETENTION_MS),
        createdAt: instantOf(savedAt),
      },
    ];
  });
  return { into: 'sleep_recording', rows };
}
