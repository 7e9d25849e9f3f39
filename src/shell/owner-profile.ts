import type { ProfileRow } from '@/store/tables/profile';

/** Fills in the account's picture when the profile has none of its own. */
export function withAccountAvatar(
  profile: ProfileRow | null,
  avatarUrl: string | null,
): ProfileRow | null {
  if (!profile || !avatarUrl || profile.avatarUri) return profile;
  return { ...profile, avatarUri: avatarUrl };
}
