import { files } from '@/platform/files';
import { pictures } from '@/platform/pictures';

const AS_CHOSEN = 0.8;
const SMALL = { width: 256, quality: 0.65 };

/**
 * Keeps a picture that the person chooses as their photo, and returns its address; null when they
 * turned away. Earlier photos stay: what friends were shown once may still name them.
 */
export async function keepChosenPhoto(ownerId: string): Promise<string | null> {
  const chosen = await pictures.choose({ square: true, quality: AS_CHOSEN });
  if (!chosen) return null;
  const name = `${encodeURIComponent(ownerId)}-${Date.now()}.jpg`;
  const address = files.documentAddress('profile-photos', name);
  await files.writeBase64(address, await pictures.jpeg(chosen, SMALL));
  return address;
}
