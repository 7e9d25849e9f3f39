import { savePublicDisplayProfile, setPublicDisplayProfileVisibility } from '@/api/profile';
import { files } from '@/platform/files';
import { pictures } from '@/platform/pictures';
import type { ProfileRow } from '@/store/tables/profile';

/** What the server accepts: 256 KiB of photo and 16 KiB of thumbnail, as base64 text. */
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

type LocalProfile = Pick<ProfileRow, 'ownerId' | 'displayName' | 'avatarUri'>;
type Options = { clearAvatar?: boolean };

/** Nothing for a picture that is not on this phone: that of the account stays where it is. */
async function jpegBase64(address: string | null): Promise<string | undefined> {
  if (address?.startsWith(JPEG_TEXT)) return sendable(address.slice(JPEG_TEXT.length));
  if (!address?.startsWith(FILE)) return undefined;
  const size = await files.size(address);
  if (size === null) return undefined;
  if (size <= LARGEST_FILE) return files.readBase64(address);
  return sendable(await pictures.jpeg(address, SMALLER_PHOTO));
}

function sendable(photo: string): string {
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

/** Left out, the server's pictures stay as they are; null removes them. */
async function picturesOf({ avatarUri }: LocalProfile, { clearAvatar = false }: Options) {
  const photo = await jpegBase64(avatarUri);
  if (avatarUri && photo) {
    return {
      avatarJpegBase64: photo,
      avatarThumbJpegBase64: await thumbnailBase64(avatarUri),
    };
  }
  return clearAvatar ? { avatarJpegBase64: null, avatarThumbJpegBase64: null } : {};
}

/** Shows the owner's name and photo to the members of their groups, or hides them. */
export async function publishLocalDisplayProfile(
  profile: LocalProfile,
  visible: boolean,
  options: Options = {},
): Promise<void> {
  const { ownerId: expectedOwnerId, displayName } = profile;
  if (visible) {
    const chosen = await picturesOf(profile, options);
    const shown = { displayName, visibleToGroups: true, ...chosen };
    await savePublicDisplayProfile(shown, { expectedOwnerId });
  } else if (options.clearAvatar) {
    const none = { avatarJpegBase64: null, avatarThumbJpegBase64: null };
    const hidden = { displayName, visibleToGroups: false, ...none };
    await savePublicDisplayProfile(hidden, { expectedOwnerId });
  } else {
    await setPublicDisplayProfileVisibility(false, { expectedOwnerId });
  }
}

/** Renews what the groups already see; whether they see it stays as it is. */
export async function updateLocalDisplayProfile(
  profile: LocalProfile,
  options: Options = {},
): Promise<void> {
  const chosen = await picturesOf(profile, options);
  await savePublicDisplayProfile(
    { displayName: profile.displayName, ...chosen },
    { expectedOwnerId: profile.ownerId },
  );
}
