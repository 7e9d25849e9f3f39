import type { ProfileRow } from './tables/profile';

type Person = Pick<ProfileRow, 'flags'> | null;

const hasAnyFlag = (person: Person, flags: readonly string[]) =>
  person?.flags?.some((flag) => flags.includes(flag)) ?? false;

const FLUIDS = ['fluidRestriction', 'heartFailure', 'kidneyDisease', 'dialysis'];

/** Conditions with a prescribed fluid intake, in which rapid weight gain may be fluid retention. */
export const mayLimitFluids = (person: Person) => hasAnyFlag(person, FLUIDS);

/** Conditions in which physical effort needs medical advice. */
export const mayLimitEffort = (person: Person) =>
  hasAnyFlag(person, ['pregnancy', 'clinicianInstruction', ...FLUIDS]);
