import type { ProfileRow } from './tables/profile';

type Person = Pick<ProfileRow, 'flags'> | null;

const hasAnyFlag = (person: Person, flags: readonly string[]) =>
  person?.flags?.some((flag) => flags.includes(flag)) ?? false;

const FLUIDS = ['fluidRestriction', 'heartFailure', 'kidneyDisease', 'dialysis'];

/** Conditions with a prescribed fluid intake. */
export const mayLimitFluids = (person: Person) => hasAnyFlag(person, FLUIDS);

/** Conditions in which rapid weight gain is a sign of danger, not a natural change. */
export const isRapidGainSerious = (person: Person) =>
  mayLimitFluids(person) || hasAnyFlag(person, ['pregnancy']);
