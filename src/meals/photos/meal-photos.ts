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

/** Reads a saved photo as a data URL. */
export const readMealPhoto = async (address: string) =>
  JPEG_PREFIX + (await files.readBase64(address));

/** Deletes a deleted meal's photo. Meals of earlier versions refer to the original, which stays. */
export async function deleteMealPhoto(ownerId: string, address: string | null): Promise<void> {
  if (address?.startsWith(`${mealPhotoFolder(ownerId)}/`)) await files.delete(address);
}
