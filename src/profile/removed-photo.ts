import { z } from 'zod';
import { removedPhotoKey } from '@/store/keys';
import { changeRecord, ownerRecord, readRecord } from '@/store/records';
import type { Store } from '@/store/types';

const removedPhoto = ownerRecord(removedPhotoKey, z.literal(true));

/** Notes that the owner has removed their photo, which the server may still have. */
export const noteRemovedPhoto = (store: Store, ownerId: string) =>
  changeRecord(store, removedPhoto(ownerId), () => true);

/** Sends the profile, with the removal of a photo that is still noted. The note goes once that succeeds. */
export async function sendWithRemovedPhoto(
  store: Store,
  ownerId: string,
  send: (options: { clearAvatar: boolean }) => Promise<void>,
): Promise<void> {
  const clearAvatar = (await readRecord(store, removedPhoto(ownerId))) !== null;
  await send({ clearAvatar });
  if (clearAvatar) await changeRecord(store, removedPhoto(ownerId), () => null);
}
