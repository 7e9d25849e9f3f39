import { files } from '@/platform/files';
import { newId } from '@/store/new-id';
import { JPEG_TEXT, prepareMealImage } from './prepare-meal-image';

/** All photos of an owner's meals, and nothing else. */
export const mealPhotoFolder = (ownerId: string) =>
  files.folderAddress('documents', 'meal-photos', encodeURIComponent(ownerId));

/**
 * The phone clears what a camera or a picker leaves behind, so a meal has a copy of its own: as large
 * as a screen, since years of meals would fill the phone otherwise.
 */
export async function keepMealPhoto(ownerId: string, uri: string): Promise<string> {
  const image = await prepareMealImage(uri);
  const address = `${mealPhotoFolder(ownerId)}/${newId('photo')}.jpg`;
  await files.writeBase64(address, image.slice(JPEG_TEXT.length));
  return address;
}

export const readMealPhoto = async (address: string) =>
  JPEG_TEXT + (await files.readBase64(address));

/** Of a meal that is gone. Earlier versions named pictures that are not the application's own. */
export async function deleteMealPhoto(ownerId: string, address: string | null): Promise<void> {
  if (address?.startsWith(`${mealPhotoFolder(ownerId)}/`)) await files.delete(address);
}
