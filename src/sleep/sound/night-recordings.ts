import { DAY_MS } from '@/platform/time-units';
import type { DateKey } from '@/store/days';
import { withWorkoutOwnerLock } from '@/store/owner-lock';
import type { SleepRecordingRow } from '@/store/tables/sleep';
import type { Change, Store } from '@/store/types';
import { deleteNightRecordingFile } from './recording-files';

export const FULL_RECORDING_RETENTION_MS = DAY_MS;

const LAST_DATE = '9999-12-31';

const instantOf = (ms: number) => new Date(ms).toISOString();

export const hasExpired = ({ expiresAt }: { expiresAt: string }, now: Date) =>
  expiresAt <= now.toISOString();

/** The unexpired recordings of the latest save for that date, sorted by start. */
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

/** Not used by a screen yet. */
export async function getNightRecording(
  store: Store,
  ownerId: string,
  date: DateKey,
  now = new Date(),
): Promise<SleepRecordingRow | null> {
  return (await getNightRecordings(store, ownerId, date, now))[0] ?? null;
}

/** The first recording of the latest date that has any, not before `firstDate`. Not used by a screen yet. */
export async function getLatestNightRecording(
  store: Store,
  ownerId: string,
  firstDate: DateKey,
  now = new Date(),
): Promise<SleepRecordingRow | null> {
  const dates = await getNightRecordingDates(store, ownerId, firstDate, LAST_DATE, now);
  const latest = dates.at(-1);
  return latest ? getNightRecording(store, ownerId, latest, now) : null;
}

/** The dates with unexpired recordings; `from` and `to` are included. */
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

/** Times are in ms. */
type RecordedNight = {
  ownerId: string;
  date: DateKey;
  uri: string;
  startedAt: number;
  endedAt: number;
};

const segmentId = (ownerId: string, date: DateKey, startedAt: number) =>
  `nseg_${ownerId}_${date}_${startedAt}`;

const toRow = (
  { startedAt, endedAt, ...recording }: RecordedNight,
  savedAt: number,
  id = segmentId(recording.ownerId, recording.date, startedAt),
): SleepRecordingRow => ({
  id,
  ...recording,
  startedAt: instantOf(startedAt),
  endedAt: instantOf(endedAt),
  expiresAt: instantOf(savedAt + FULL_RECORDING_RETENTION_MS),
  createdAt: instantOf(savedAt),
});

/** Returns the file address that it replaced, null if there was none or the same. */
async function save(store: Store, row: SleepRecordingRow): Promise<string | null> {
  return withWorkoutOwnerLock(store, row.ownerId, async (store) => {
    const before = await store.get('sleep_recording', row.id);
    await store.upsert('sleep_recording', row);
    return before?.ownerId === row.ownerId && before.uri !== row.uri ? before.uri : null;
  });
}

/** One of several recordings of a night. Not used by a screen yet. */
export const saveNightRecordingSegment = (
  store: Store,
  recording: RecordedNight,
  now = new Date(),
): Promise<string | null> => save(store, toRow(recording, now.getTime()));

/** For a night with a single recording. Not used by a screen yet. */
export const saveNightRecording = (
  store: Store,
  recording: RecordedNight,
  now = new Date(),
): Promise<string | null> =>
  save(store, toRow(recording, now.getTime(), `nrec_${recording.ownerId}_${recording.date}`));

/** Deletes the files, and the rows of those that could be deleted. Returns their addresses. */
export async function removeRecordings(
  store: Store,
  rows: readonly SleepRecordingRow[],
  deleteFile: (address: string) => Promise<boolean> = deleteNightRecordingFile,
): Promise<string[]> {
  const removed: string[] = [];
  for (const { id, ownerId, uri } of rows) {
    if (!(await deleteFile(uri))) continue;
    await withWorkoutOwnerLock(store, ownerId, (store) =>
      store.removeWhere('sleep_recording', { id, uri }),
    );
    removed.push(uri);
  }
  return removed;
}

/** Removes expired recordings. Returns their addresses. Not used by a screen yet. */
export async function expireNightRecordings(
  store: Store,
  ownerId: string,
  now = new Date(),
  deleteFile = deleteNightRecordingFile,
): Promise<string[]> {
  const rows = await store.all('sleep_recording', { where: { ownerId } });
  return removeRecordings(
    store,
    rows.filter((row) => hasExpired(row, now)),
    deleteFile,
  );
}

/**
 * Removes the other recordings of that date. Files that a kept one refers to stay. Returns the addresses.
 * Not used by a screen yet.
 */
export async function removeReplacedNightRecordings(
  store: Store,
  ownerId: string,
  date: DateKey,
  keptStarts: readonly number[],
  deleteFile = deleteNightRecordingFile,
): Promise<string[]> {
  const rows = await store.all('sleep_recording', { where: { ownerId, date } });
  const ids = keptStarts.map((startedAt) => segmentId(ownerId, date, startedAt));
  const isKept = ({ id }: SleepRecordingRow) => ids.includes(id);
  const kept = new Set(rows.filter(isKept).map(({ uri }) => uri));
  const others = rows.filter((row) => !isKept(row));
  return removeRecordings(store, others, async (uri) => kept.has(uri) || deleteFile(uri));
}

/** Times are in ms. */
type EndedRecording = { uri: string | null; startedAt: number; durationMs: number | null };

/**
 * The rows to write together with their night. `getNightRecordings` lists those with the same
 * `savedAt`, in ms.
 */
export function recordingsChange(
  night: { ownerId: string; date: DateKey; finishedAt: number },
  recordings: readonly EndedRecording[],
  savedAt = night.finishedAt,
): Change {
  const { ownerId, date, finishedAt } = night;
  const rows = recordings.flatMap(({ uri, startedAt, durationMs }): SleepRecordingRow[] => {
    // One that began after the end of the night is not part of it.
    if (!uri || startedAt > finishedAt) return [];
    const endedAt = Math.min(finishedAt, startedAt + (durationMs ?? 0));
    return [toRow({ ownerId, date, uri, startedAt, endedAt }, savedAt)];
  });
  return { into: 'sleep_recording', rows };
}
