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

/** Only somebody who said so is shown what is about smoking. */
export const isSmoker = (profile: Pick<ProfileRow, 'flags'> | null): boolean =>
  smokingStatusFromFlags(profile?.flags ?? null) === 'yes';
