import type { ProfileRow } from './tables/profile';

const LIMITING = ['fluidRestriction', 'heartFailure', 'kidneyDisease', 'dialysis'];

/** Their physician decides how much they drink, and a weight that rises quickly may be fluid. */
export const mayLimitFluids = (profile: Pick<ProfileRow, 'flags'> | null): boolean =>
  profile?.flags?.some((flag) => LIMITING.includes(flag)) ?? false;
