import type { Server } from '@server/http';
import { readableName } from '@server/rules/names';
import { z } from 'zod';
import { publicDisplayProfileUpdate } from '@/api/profile-schemas';
import { type Account, findAccount } from './accounts';
import { flag } from './database';

/** The text of a JPEG as the phone sends it; every such text begins with these characters. */
export function jpegText(maxLength: number) {
  return z
    .string()
    .max(maxLength)
    .regex(/^\/9j\/[A-Za-z0-9+/]*={0,2}$/);
}

export const profileUpload = publicDisplayProfileUpdate
  .extend({
    displayName: readableName(120),
    avatarJpegBase64: jpegText(349_530).nullish(),
    avatarThumbJpegBase64: jpegText(21_850).nullish(),
  })
  .refine((upload) => typeof upload.avatarJpegBase64 === typeof upload.avatarThumbJpegBase64);

const profileRow = z.object({
  display_name: z.string(),
  avatar: z.string().nullable(),
  thumbnail: z.string().nullable(),
  visible: flag,
});
type DisplayProfileRow = z.output<typeof profileRow>;

/** Nobody is shown to others before they have agreed to it. */
export function findProfile({ data }: Server, account: Account): DisplayProfileRow {
  const saved = data.first(
    profileRow,
    'SELECT * FROM display_profile WHERE account_id = ?',
    account.id,
  );
  return saved ?? { display_name: account.name, avatar: null, thumbnail: null, visible: false };
}

const nobody = { display_name: null, avatar: null, thumbnail: null };

/** A hidden profile gives neither name nor picture, except to its owner. */
export function shownProfile(server: Server, accountId: string, viewerId: string) {
  const account = findAccount(server, accountId);
  const profile = account && findProfile(server, account);
  return profile?.visible || (profile && accountId === viewerId) ? profile : nobody;
}

export function saveProfile(
  { data }: Server,
  account: Account,
  profile: DisplayProfileRow,
): DisplayProfileRow {
  data.run(
    `INSERT OR REPLACE INTO display_profile (account_id, display_name, avatar, thumbnail, visible)
     VALUES (?, ?, ?, ?, ?)`,
    account.id,
    profile.display_name,
    profile.avatar,
    profile.thumbnail,
    Number(profile.visible),
  );
  return profile;
}

export function jpegAddress(text: string): string {
  return `data:image/jpeg;base64,${text}`;
}
