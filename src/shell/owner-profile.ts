import type { AccountUser } from '@/api/account-schemas';
import type { ProfileRow } from '@/store/rows';

/** A person who chose no picture here is shown with that of the account. */
export function withAccountAvatar(
  profile: ProfileRow | null,
  user: Pick<AccountUser, 'avatarUrl'> | null,
): ProfileRow | null {
  if (!profile || !user || profile.avatarUri) return profile;
  return { ...profile, avatarUri: user.avatarUrl };
}
