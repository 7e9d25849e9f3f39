import type { ProfileRow } from './tables/profile';

/** Conditions in which rapid weight gain is a sign of danger, not a natural change. */
const GAIN_IS_SERIOUS = [
  'fluidRestriction',
  'heartFailure',
  'kidneyDisease',
  'dialysis',
  'pregnancy',
];

export const isRapidGainSerious = (person: Pick<ProfileRow, 'flags'> | null) =>
  person?.flags?.some((flag) => GAIN_IS_SERIOUS.includes(flag)) ?? false;
