import { savePublicDisplayProfile, setPublicDisplayProfileVisibility } from '@/api/profile';
import { files } from '@/platform/files';
import { pictures } from '@/platform/pictures';
import type { ProfileRow } from '@/store/tables/profile';

/** Limits of the server: 256 KiB for the photo, and 16 KiB for the thumbnail in base64. */
const LARGEST_FILE = 262_144;
const LONGEST_PHOTO = 349_530;
const LONGEST_THUMBNAIL = 21_850;

const SMALLER_PHOTO = { width: 256, quality: 0.65 };
const THUMBNAILS = [
  { width: 96, quality: 0.55 },
  { width: 72, quality: 0.4 },
];

const FILE = 'file://';
const JPEG_TEXT = 'data:image/jpeg;base64,';

const NO_PHOTOS = { avatarJpegBase64: null, avatarThumbJpegBase64: null };

type LocalProfile = Pick<ProfileRow, 'ownerId' | 'displayName' | 'avatarUri'>;
type Options = { clearAvatar?: boolean };

/** The photo as base64; undefined if it is not on this phone, such as the account's picture. */
async function jpegBase64(address: string | null): Promise<string | undefined> {
  if (address?.startsWith(JPEG_TEXT)) return checkLength(address.slice(JPEG_TEXT.length));
  if (!address?.startsWith(FILE)) return undefined;
  const size = await files.size(address);
  if (size === null) return undefined;
  if (size <= LARGEST_FILE) return files.readBase64(address);
  return checkLength(await pictures.jpeg(address, SMALLER_PHOTO));
}

function checkLength(photo: string): string {
  if (photo.length > LONGEST_PHOTO) throw new Error('profile photo too large');
  return photo;
}

async function thumbnailBase64(address: string): Promise<string> {
  for (const size of THUMBNAILS) {
    const thumbnail = await pictures.jpeg(address, size);
    if (thumbnail.length <= LONGEST_THUMBNAIL) return thumbnail;
  }
  throw new Error('profile thumbnail too large');
}

/**
 * The picture fields of the request: the server keeps omitted ones, and deletes those with null.
 */
async function picturesOf({ avatarUri }: LocalProfile, { clearAvatar = false }: Options) {
  const photo = await jpegBase64(avatarUri);
  if (avatarUri && photo) {
    return {
      avatarJpegBase64: photo,
      avatarThumbJpegBase64: await thumbnailBase64(avatarUri),
    };
  }
  return clearAvatar ? NO_PHOTOS : {};
}

/** Shows the owner's name and photo to the members of their groups, or hides them. */
export async function publishLocalDisplayProfile(
  profile: LocalProfile,
  visible: boolean,
  options: Options = {},
): Promise<void> {
  const { ownerId: expectedOwnerId, displayName } = profile;
  if (visible || options.clearAvatar) {
    const photos = visible ? await picturesOf(profile, options) : NO_PHOTOS;
    const update = { displayName, visibleToGroups: visible, ...photos };
    await savePublicDisplayProfile(update, { expectedOwnerId });
  } else {
    await setPublicDisplayProfileVisibility(false, { expectedOwnerId });
  }
}

/** Updates name and photo on the server without changing whether the groups see them. */
export async function updateLocalDisplayProfile(
  profile: LocalProfile,
  options: Options = {},
): Promise<void> {
  const photos = await picturesOf(profile, options);
  await savePublicDisplayProfile(
    { displayName: profile.displayName, ...photos },
    { expectedOwnerId: profile.ownerId },
  );
}
