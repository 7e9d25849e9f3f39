import type { ProfileRow } from '@/store/tables/profile';

/** A person who chose no picture here is shown with that of the account. */
export function withAccountAvatar(
  profile: ProfileRow | null,
  avatarUrl: string | null,
): ProfileRow | null {
  if (!profile || !avatarUrl || profile.avatarUri) return profile;
  return { ...profile, avatarUri: avatarUrl };
}
