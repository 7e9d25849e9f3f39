import { readRecord } from '@/store/records';
import type { Store } from '@/store/types';
import { withRecordingEnded } from '../active-night/active-night';
import { activeNightRecord } from '../active-night/active-night-record';
import { pendingNightRecordingPaths } from './analysis/finalization-queue';
import { endNightRecordings } from './night-recording';
import { getSoundsWithClip } from './sound-store';

/** The audio files of a night that was not finished yet. */
export async function activeNightPaths(store: Store, ownerId: string): Promise<string[]> {
  const active = await readRecord(store, activeNightRecord(ownerId));
  return active ? withRecordingEnded(active).recordingSegments.flatMap(({ uri }) => uri ?? []) : [];
}

/**
 * The addresses of all audio files of the owner's nights, for deleting them. Ends a running recording
 * first, since its file would be left over.
 */
export async function ownerRecordingPaths(store: Store, ownerId: string): Promise<string[]> {
  await endNightRecordings(ownerId);
  const recordings = await store.all('sleep_recording', { where: { ownerId } });
  const sounds = await getSoundsWithClip(store);
  return [
    ...recordings.map(({ uri }) => uri),
    ...sounds.filter((sound) => sound.ownerId === ownerId).map(({ clipPath }) => clipPath),
    ...(await activeNightPaths(store, ownerId)),
    ...(await pendingNightRecordingPaths(store, ownerId)),
  ].filter((address) => address !== null);
}
