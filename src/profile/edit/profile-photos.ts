import { files } from '@/platform/files';
import { fileNameOf } from '@/platform/files/addresses';
import { pictures } from '@/platform/pictures';

const AS_CHOSEN = 0.8;
const SMALL = { width: 256, quality: 0.65 };

const FOLDER = 'profile-photos';
const nameStart = (ownerId: string) => `${encodeURIComponent(ownerId)}-`;

/** Every photo that an owner ever had; another one's name may begin with theirs. */
export async function profilePhotosOf(ownerId: string): Promise<string[]> {
  const start = files.documentAddress(FOLDER, nameStart(ownerId));
  const all = await files.list(files.folderAddress('documents', FOLDER));
  return all
    .map(({ address }) => address)
    .filter((address) => fileNameOf(address).startsWith(fileNameOf(start)))
    .filter((address) => /^\d+\.jpg$/.test(fileNameOf(address).slice(fileNameOf(start).length)));
}

/**
 * Keeps a picture as the person's photo, and returns its address. Earlier photos stay: what friends
 * were shown once may still name them.
 */
async function keepProfilePhoto(ownerId: string, picture: string): Promise<string> {
  const address = files.documentAddress(FOLDER, `${nameStart(ownerId)}${Date.now()}.jpg`);
  await files.writeBase64(address, await pictures.jpeg(picture, SMALL));
  return address;
}

/** Null when the person turned away. */
export async function chooseProfilePhoto(ownerId: string): Promise<string | null> {
  const chosen = await pictures.choose({ square: true, quality: AS_CHOSEN });
  return chosen && keepProfilePhoto(ownerId, chosen);
}
