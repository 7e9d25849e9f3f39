import type { AccountUser } from '@/api/account-schemas';
import type { ProfileRow } from '@/store/rows';

export type OwnerProfileLoad = { ownerId: string; profile: ProfileRow | null };

export async function loadOwnerProfile(
  ownerId: string,
  getProfile: (ownerId: string) => Promise<ProfileRow | null>,
): Promise<OwnerProfileLoad> {
  return { ownerId, profile: await getProfile(ownerId) };
}

/**
 * Worked out afresh for whoever is the owner now: a stored "ready" would show one frame of one
 * account's record to another.
 */
export function resolveOwnerProfile(
  load: OwnerProfileLoad | null,
  ownerId: string,
  storeLoaded: boolean,
  isDemo: boolean,
) {
  const ready =
    storeLoaded &&
    load?.ownerId === ownerId &&
    (load.profile === null || load.profile.ownerId === ownerId);
  const profile = ready ? load.profile : null;
  return { ready, profile, needsOnboarding: ready && !isDemo && profile === null };
}

/** A person who chose no picture here is shown with that of the account. */
export function withAccountAvatar(
  profile: ProfileRow | null,
  user: Pick<AccountUser, 'id' | 'avatarUrl'> | null,
): ProfileRow | null {
  if (!profile || !user || profile.ownerId !== user.id || profile.avatarUri) return profile;
  return { ...profile, avatarUri: user.avatarUrl };
}
