import { files } from '@/platform/files';
import { fileNameOf } from '@/platform/files/addresses';
import { pictures } from '@/platform/pictures';

const PICKER_QUALITY = 0.8;
const STORED_SIZE = { width: 256, quality: 0.65 };

const FOLDER = 'profile-photos';
const nameStart = (ownerId: string) => `${encodeURIComponent(ownerId)}-`;

/** All photos of an owner, also earlier ones. One owner's id may begin with that of another. */
export async function profilePhotosOf(ownerId: string): Promise<string[]> {
  const start = files.documentAddress(FOLDER, nameStart(ownerId));
  const all = await files.list(files.folderAddress('documents', FOLDER));
  return all
    .map(({ address }) => address)
    .filter((address) => fileNameOf(address).startsWith(fileNameOf(start)))
    .filter((address) => /^\d+\.jpg$/.test(fileNameOf(address).slice(fileNameOf(start).length)));
}

/**
 * Stores a picture as the owner's photo, and returns its address. Earlier photos are kept until the
 * record is deleted.
 */
async function storeProfilePhoto(ownerId: string, picture: string): Promise<string> {
  const address = files.documentAddress(FOLDER, `${nameStart(ownerId)}${Date.now()}.jpg`);
  await files.writeBase64(address, await pictures.jpeg(picture, STORED_SIZE));
  return address;
}

/** Opens the picture library; null when it is closed without a choice. */
export async function chooseProfilePhoto(ownerId: string): Promise<string | null> {
  const chosen = await pictures.choose({ square: true, quality: PICKER_QUALITY });
  return chosen && storeProfilePhoto(ownerId, chosen);
}
