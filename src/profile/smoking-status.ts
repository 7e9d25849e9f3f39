import type { ProfileRow } from '@/store/tables/profile';

export type SmokingStatus = 'yes' | 'no' | 'unspecified';

/** The answer lives among the profile's flags; no flag, no answer. */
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
 * Who is shown what is about smoking: only what somebody says about themselves counts, not what
 * another record or the example says.
 */
export const hasActiveSmokerProfile = (
  profile: Pick<ProfileRow, 'ownerId' | 'flags'> | null,
  ownerId: string,
  isDemo: boolean,
): boolean => !isDemo && profile?.ownerId === ownerId && isSmoker(profile);
