import { readRecord } from '@/store/records';
import type { Store } from '@/store/types';
import { withRecordingEnded } from '../tonight/record/active-night';
import { activeNightRecord } from '../tonight/record/active-night-record';
import { readFinalizationJobs } from './analysis/finalization-queue';
import { endNightRecordings } from './night-recording';

/**
 * The address of every file that was recorded of the owner's nights, for deleting them. A recording
 * that still runs ends, or its file would stay.
 */
export async function ownerRecordingPaths(store: Store, ownerId: string): Promise<string[]> {
  await endNightRecordings(ownerId);
  const recordings = await store.all('sleep_recording', { where: { ownerId } });
  const sounds = await store.all('night_sound', { where: { ownerId } });
  const active = await readRecord(store, activeNightRecord(ownerId));
  const waiting = (await readFinalizationJobs(store, ownerId)).map(({ snapshot }) => snapshot);
  const nights = active ? [withRecordingEnded(active), ...waiting] : waiting;
  return [
    ...recordings.map(({ uri }) => uri),
    ...sounds.map(({ clipPath }) => clipPath),
    ...nights.flatMap(({ recordingSegments }) => recordingSegments.map(({ uri }) => uri)),
  ].filter((address) => address !== null);
}
