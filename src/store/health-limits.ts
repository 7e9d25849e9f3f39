import type { ProfileRow } from './tables/profile';

const FLUIDS = ['fluidRestriction', 'heartFailure', 'kidneyDisease', 'dialysis'];

/** Conditions with a prescribed fluid intake, in which rapid weight gain may be fluid retention. */
export const mayLimitFluids = (person: Pick<ProfileRow, 'flags'> | null): boolean =>
  person?.flags?.some((flag) => FLUIDS.includes(flag)) ?? false;
