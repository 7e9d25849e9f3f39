import { files } from '@/platform/files';
import { newId } from '@/store/new-id';
import { JPEG_PREFIX, prepareMealImage } from './prepare-meal-image';

/** The folder of an owner's meal photos. It contains nothing else. */
export const mealPhotoFolder = (ownerId: string) =>
  files.folderAddress('documents', 'meal-photos', encodeURIComponent(ownerId));

/**
 * Copies a photo from the cache, which the system may clear. The copy is only as large as a screen, to
 * save space over the years.
 */
export async function saveMealPhoto(ownerId: string, uri: string): Promise<string> {
  const image = await prepareMealImage(uri);
  const address = `${mealPhotoFolder(ownerId)}/${newId('photo')}.jpg`;
  await files.writeBase64(address, image.slice(JPEG_PREFIX.length));
  return address;
}

/** Meals of earlier versions refer to the original photo, outside the folder. */
const isCopy = (ownerId: string, address: string) =>
  address.startsWith(`${mealPhotoFolder(ownerId)}/`);

/** Reads a photo as a data URL that is small enough for a request. */
export const readMealPhoto = async (ownerId: string, address: string) =>
  isCopy(ownerId, address)
    ? JPEG_PREFIX + (await files.readBase64(address))
    : prepareMealImage(address);

/** Deletes the copy of a deleted meal's photo. */
export async function deleteMealPhoto(ownerId: string, address: string | null): Promise<void> {
  if (address && isCopy(ownerId, address)) await files.delete(address);
}
