/*
 * Checks uploaded display profiles, stores one per account and decides what a viewer gets of them.
 * An account that has saved none counts as hidden, so visibleProfile can treat saved and missing
 * profiles alike.
 */
import type { Server } from '@server/http';
import { readableName } from '@server/rules/names';
import { z } from 'zod';
import { publicDisplayProfileUpdate } from '@/api/profile-schemas';
import { type Account, findAccount } from './accounts';
import { booleanColumn } from './database';

/** A JPEG as base64 text, which always starts with "/9j/". */
export function jpegText(maxLength: number) {
  // The limit counts characters of base64, of which four carry three bytes of the picture. Only
  // the start and the alphabet are checked, not whether the picture can be decoded.
  return z
    .string()
    .max(maxLength)
    .regex(/^\/9j\/[A-Za-z0-9+/]*={0,2}$/);
}

/**
 * The refinement makes both pictures come together: both text, both null or both left out. An
 * avatar without its thumbnail is refused.
 */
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
  visible: booleanColumn,
});
type DisplayProfileRow = z.output<typeof profileRow>;

/** The saved profile, or a hidden one with the account's name. */
export function findProfile({ data }: Server, account: Account): DisplayProfileRow {
  const saved = data.first(
    profileRow,
    'SELECT * FROM display_profile WHERE account_id = ?',
    account.id,
  );
  return saved ?? { display_name: account.name, avatar: null, thumbnail: null, visible: false };
}

const HIDDEN_PROFILE = { display_name: null, avatar: null, thumbnail: null };

/** The profile as the viewer may see it: only owners see their own hidden profile. */
export function visibleProfile(server: Server, accountId: string, viewerId: string) {
  const account = findAccount(server, accountId);
  const profile = account && findProfile(server, account);
  // The condition covers everything before the question mark. An unknown account has no profile
  // and gets the same answer as a hidden one, so the two look alike to the viewer.
  return profile?.visible || (profile && accountId === viewerId) ? profile : HIDDEN_PROFILE;
}

export function saveProfile(
  { data }: Server,
  account: Account,
  profile: DisplayProfileRow,
): DisplayProfileRow {
  // Replaces the whole row, so a null picture erases the saved one.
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
