import type { ProfileRow } from '@/store/tables/profile';

/** What was read for an owner. The profile is null before onboarding. */
export type OwnerProfileLoad = { ownerId: string; profile: ProfileRow | null };

export async function loadOwnerProfile(
  ownerId: string,
  getProfile: (ownerId: string) => Promise<ProfileRow | null>,
): Promise<OwnerProfileLoad> {
  return { ownerId, profile: await getProfile(ownerId) };
}

/** Whether the owner's screens can open. A profile of another owner counts as not loaded. */
export function resolveOwnerProfile(
  load: OwnerProfileLoad | null,
  ownerId: string,
  isDemo: boolean,
) {
  const isOwn = load?.ownerId === ownerId && (load.profile?.ownerId ?? ownerId) === ownerId;
  const profile = isOwn ? load.profile : null;
  return { ready: isOwn, profile, needsOnboarding: isOwn && !isDemo && profile === null };
}

/** Fills in the account's picture when the profile has none of its own. */
export function withAccountAvatar(
  profile: ProfileRow | null,
  avatarUrl: string | null,
): ProfileRow | null {
  if (!profile || !avatarUrl || profile.avatarUri) return profile;
  return { ...profile, avatarUri: avatarUrl };
}
