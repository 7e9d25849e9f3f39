import type { ProfileRow } from '@/store/tables/profile';

export type SmokingStatus = 'yes' | 'no' | 'unspecified';

/** The answer is stored among the profile's flags; without either flag it is "unspecified". */
const FLAGS = { yes: ['smoker'], no: ['nonSmoker'], unspecified: [] } as const;

export function smokingStatusFromFlags(flags: readonly string[] | null): SmokingStatus {
  if (flags?.includes('smoker')) return 'yes';
  return flags?.includes('nonSmoker') ? 'no' : 'unspecified';
}

export function withSmokingStatus(
  flags: readonly string[] | null,
  status: SmokingStatus,
): string[] {
  const others = (flags ?? []).filter((flag) => flag !== 'smoker' && flag !== 'nonSmoker');
  return [...others, ...FLAGS[status]];
}

export const isSmoker = (profile: Pick<ProfileRow, 'flags'> | null): boolean =>
  smokingStatusFromFlags(profile?.flags ?? null) === 'yes';

/**
 * Whether to show everything about smoking. Ignores the example profile, and one that belongs to
 * another owner.
 */
export const hasActiveSmokerProfile = (
  profile: Pick<ProfileRow, 'ownerId' | 'flags'> | null,
  ownerId: string,
  isDemo: boolean,
): boolean => !isDemo && profile?.ownerId === ownerId && isSmoker(profile);
