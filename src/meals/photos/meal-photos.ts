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

/** Earlier versions named pictures that are not the application's own, as large as they were taken. */
const isKept = (ownerId: string, address: string) =>
  address.startsWith(`${mealPhotoFolder(ownerId)}/`);

/** As a data address that fits into one request. */
export const readMealPhoto = async (ownerId: string, address: string) =>
  isKept(ownerId, address)
    ? JPEG_TEXT + (await files.readBase64(address))
    : prepareMealImage(address);

/** Of a meal that is gone. */
export async function deleteMealPhoto(ownerId: string, address: string | null): Promise<void> {
  if (address && isKept(ownerId, address)) await files.delete(address);
}
