import { files } from '@/platform/files';
import { fileNameOf } from '@/platform/files/addresses';
import { withWorkoutOwnerLock } from '@/store/owner-lock';
import type { SleepRecordingRow } from '@/store/tables/sleep';
import type { Store } from '@/store/types';
import { readFinalizationJobs } from './analysis/finalization-queue';
import { isClipPruningPaused } from './clip-pruning-pause';
import { FULL_RECORDING_RETENTION_MS, hasExpired, removeRecordings } from './night-recordings';
import {
  clipFolder,
  deleteNightRecordingFile,
  nightRecordingFileSize,
  recorderFolder,
} from './recording-files';
import { MAX_NIGHT_AUDIO_FILE_BYTES, MAX_SAVED_NIGHT_AUDIO_BYTES } from './recording-format';

/** The newest are kept, as many as there is room for, and those that nobody has listened to yet. */
async function pruneRecordings(
  store: Store,
  ownerId: string,
  now: Date,
  unheard: ReadonlySet<string | null>,
): Promise<string[]> {
  const rows = await store.all('sleep_recording', { where: { ownerId } });
  const timeOf = ({ date, startedAt }: SleepRecordingRow) => `${date} ${startedAt}`;
  const newestFirst = rows.sort((a, b) => (timeOf(a) < timeOf(b) ? 1 : -1));
  const deleted: string[] = [];
  let kept = 0;
  for (const row of newestFirst) {
    const size = (await nightRecordingFileSize(row.uri)) ?? MAX_NIGHT_AUDIO_FILE_BYTES;
    const hasRoom = kept + size <= MAX_SAVED_NIGHT_AUDIO_BYTES;
    const isKept = size > 0 && (unheard.has(row.uri) || (!hasExpired(row, now) && hasRoom));
    const removed = isKept ? [] : await removeRecordings(store, [row]);
    if (removed.length === 0) kept += size;
    deleted.push(...removed);
  }
  return deleted;
}

/** Every sound whose clip was not deleted yet, whoever heard it. */
async function soundsWithClip(store: Store) {
  const rows = await store.all('night_sound', {
    // No address is outside of this, and what has none is not within.
    between: { column: 'clipPath', from: '', to: '\uffff' },
  });
  return rows.flatMap((row) => (row.clipPath ? [{ ...row, clipPath: row.clipPath }] : []));
}

/** The sound itself stays in the record. */
async function pruneExpiredNightClips(store: Store, ownerId: string, now: Date): Promise<string[]> {
  const deleted = new Set<string>();
  for (const sound of await soundsWithClip(store)) {
    if (sound.ownerId !== ownerId || !hasExpired(sound, now)) continue;
    if (await deleteNightRecordingFile(sound.clipPath)) deleted.add(sound.clipPath);
  }
  if (deleted.size === 0) return [];
  const clipPath = [...deleted];
  await withWorkoutOwnerLock(store, ownerId, async (store) => {
    const sounds = await store.all('night_sound', { where: { clipPath } });
    await store.upsertMany(
      'night_sound',
      sounds
        .filter((sound) => sound.ownerId === ownerId)
        .map((sound) => ({ ...sound, clipPath: null })),
    );
  });
  return clipPath;
}

/** A night that was cut short leaves clips behind that would stay on the phone for ever. */
async function deleteUnnamedClips(store: Store) {
  // The order matters: a clip is a file first, and a sound names it later.
  const clips = await files.list(clipFolder());
  if (clips.length === 0 || isClipPruningPaused()) return;
  const sounds = await soundsWithClip(store);
  const named = new Set(sounds.map(({ clipPath }) => fileNameOf(clipPath)));
  for (const { address } of clips) {
    if (!named.has(fileNameOf(address))) await deleteNightRecordingFile(address);
  }
}

/** A recording that was cut off, or never reached its night. */
async function deleteForgottenRecordings(store: Store, now: Date) {
  const before = now.getTime() - FULL_RECORDING_RETENTION_MS;
  const recordings = await files.list(recorderFolder());
  const old = recordings.filter(({ modifiedAt }) => modifiedAt.getTime() <= before);
  if (old.length === 0) return;
  const named = new Set((await store.all('sleep_recording')).map(({ uri }) => fileNameOf(uri)));
  for (const { address } of old) {
    if (!named.has(fileNameOf(address))) await deleteNightRecordingFile(address);
  }
}

const pruneThoseOf = async (
  store: Store,
  ownerId: string,
  now: Date,
  unheard: ReadonlySet<string | null> = new Set(),
) => [
  ...(await pruneRecordings(store, ownerId, now, unheard)),
  ...(await pruneExpiredNightClips(store, ownerId, now)),
];

/** Everybody who ever recorded a night on this phone, and whose voice may still be on it. */
async function recordedOwners(store: Store): Promise<Set<string>> {
  const recordings = await store.all('sleep_recording', { columns: ['ownerId'] });
  return new Set([...recordings, ...(await soundsWithClip(store))].map(({ ownerId }) => ownerId));
}

/**
 * The answer is what went of the owner's recordings and clips. Those of whoever has signed out grow
 * old as well.
 */
export async function pruneNightRecordings(
  store: Store,
  ownerId: string,
  now = new Date(),
): Promise<string[]> {
  const waiting = await readFinalizationJobs(store, ownerId);
  const segments = waiting.flatMap(({ snapshot }) => snapshot.recordingSegments);
  const unheard = new Set(segments.map(({ uri }) => uri));
  const deleted = await pruneThoseOf(store, ownerId, now, unheard);
  for (const other of await recordedOwners(store)) {
    if (other !== ownerId) await pruneThoseOf(store, other, now);
  }
  await deleteUnnamedClips(store);
  await deleteForgottenRecordings(store, now);
  return deleted;
}
