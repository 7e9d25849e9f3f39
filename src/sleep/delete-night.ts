import type { DateKey } from '@/store/days';
import { inOwnersTurn } from '@/store/owners-turn';
import type { Store } from '@/store/types';
import { deleteNightRecordingFile } from './sound/recording-files';

/** Deletes the night of that day, and all that was heard in it. */
export async function deleteNight(store: Store, ownerId: string, date: DateKey): Promise<void> {
  const where = { ownerId, date };
  const files = await inOwnersTurn(store, ownerId, async (store) => {
    const recordings = await store.all('sleep_recording', { where });
    const sounds = await store.all('night_sound', { where });
    await store.change([
      { from: 'sleep_night', where },
      { from: 'sleep_recording', where },
      { from: 'night_sound', where },
    ]);
    return [...recordings.map(({ uri }) => uri), ...sounds.map(({ clipPath }) => clipPath)];
  });
  await Promise.all(files.map(deleteNightRecordingFile));
}
