import { files } from '@/platform/files';
import { fileNameOf } from '@/platform/files/addresses';
import { DAY_MS } from '@/platform/time-units';
import { withWorkoutOwnerLock } from '@/store/owner-lock';
import type { SleepRecordingRow } from '@/store/tables/sleep';
import type { Store } from '@/store/types';
import { pendingNightRecordingPaths } from './analysis/finalization-queue';
import { FULL_RECORDING_RETENTION_MS, hasExpired, removeRecordings } from './night-recordings';
import { activeNightPaths } from './owner-recordings';
import {
  clipFolder,
  deleteNightRecordingFile,
  nightRecordingFileSize,
  recorderFolder,
  recordingNameOf,
} from './recording-files';
import { MAX_NIGHT_AUDIO_FILE_BYTES, MAX_SAVED_NIGHT_AUDIO_BYTES } from './recording-format';
import { getSoundsWithClip } from './sound-store';

/** How much longer a recording is kept that is still to be analyzed. */
const WAITING_MS = 2 * DAY_MS;

/** Keeps the newest recordings within the size limit, until they expire. */
async function pruneRecordings(
  store: Store,
  ownerId: string,
  now: Date,
  readPendingPaths: typeof pendingNightRecordingPaths,
): Promise<string[]> {
  const rows = await store.all('sleep_recording', { where: { ownerId } });
  // Not before: a late night may be stored in between, and its recording has expired already.
  const pendingPaths = await readPendingPaths(store, ownerId);
  const timeOf = ({ date, startedAt }: SleepRecordingRow) => `${date} ${startedAt}`;
  const newestFirst = rows.sort((a, b) => (timeOf(a) < timeOf(b) ? 1 : -1));
  const lastChance = new Date(now.getTime() - WAITING_MS);
  const deleted: string[] = [];
  let kept = 0;
  for (const row of newestFirst) {
    const size = (await nightRecordingFileSize(row.uri)) ?? MAX_NIGHT_AUDIO_FILE_BYTES;
    const hasRoom = kept + size <= MAX_SAVED_NIGHT_AUDIO_BYTES;
    const isOver = hasExpired(row, pendingPaths.includes(row.uri) ? lastChance : now);
    const removed = size > 0 && hasRoom && !isOver ? [] : await removeRecordings(store, [row]);
    if (removed.length === 0) kept += size;
    deleted.push(...removed);
  }
  return deleted;
}

/** Deletes expired clips. Their sounds stay. */
async function pruneExpiredNightClips(store: Store, ownerId: string, now: Date): Promise<string[]> {
  const deleted = new Set<string>();
  for (const sound of await getSoundsWithClip(store)) {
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

/**
 * Recordings that were never attached to a stored night, and clips that no sound refers to. Newer ones
 * may still be in use. Those of an unfinished night wait no longer for it than for their analysis.
 */
async function deleteOrphanedFiles(store: Store, ownerId: string, now: Date) {
  const before = now.getTime() - FULL_RECORDING_RETENTION_MS;
  const found = (await Promise.all([recorderFolder(), clipFolder()].map(files.list))).flat();
  const old = found.filter(({ modifiedAt }) => modifiedAt.getTime() <= before);
  if (old.length === 0) return;
  // First, since that night may be stored meanwhile.
  const unfinished = new Set((await activeNightPaths(store, ownerId)).map(fileNameOf));
  const addresses = [
    ...(await store.all('sleep_recording', { columns: ['uri'] })).map(({ uri }) => uri),
    ...(await getSoundsWithClip(store)).map(({ clipPath }) => clipPath),
  ];
  const referenced = new Set(addresses.map(fileNameOf));
  for (const { address, modifiedAt } of old) {
    const name = recordingNameOf(address);
    const isWaiting = unfinished.has(name) && modifiedAt.getTime() > before - WAITING_MS;
    if (!isWaiting && !referenced.has(name)) await deleteNightRecordingFile(address);
  }
}

const pruneOwner = async (
  store: Store,
  ownerId: string,
  now: Date,
  readPendingPaths: typeof pendingNightRecordingPaths = async () => [],
) => [
  ...(await pruneRecordings(store, ownerId, now, readPendingPaths)),
  ...(await pruneExpiredNightClips(store, ownerId, now)),
];

async function ownersWithAudio(store: Store): Promise<Set<string>> {
  const recordings = await store.all('sleep_recording', { columns: ['ownerId'] });
  return new Set(
    [...recordings, ...(await getSoundsWithClip(store))].map(({ ownerId }) => ownerId),
  );
}

/**
 * Deletes expired audio of all owners, since one who signed out may never come back to do it.
 * Returns the deleted addresses of this owner.
 */
export async function pruneNightRecordings(
  store: Store,
  ownerId: string,
  now = new Date(),
): Promise<string[]> {
  const deleted = await pruneOwner(store, ownerId, now, pendingNightRecordingPaths);
  for (const other of await ownersWithAudio(store)) {
    if (other !== ownerId) await pruneOwner(store, other, now);
  }
  // The replacement of a database that doesn't open knows none of the files.
  if (store.keepsRecords) await deleteOrphanedFiles(store, ownerId, now);
  return deleted;
}
