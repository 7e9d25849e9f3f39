import type { ProfileRow } from './tables/profile';

type Person = Pick<ProfileRow, 'flags'> | null;

const marksOneOf = (person: Person, flags: readonly string[]) =>
  person?.flags?.some((flag) => flags.includes(flag)) ?? false;

const FLUIDS = ['fluidRestriction', 'heartFailure', 'kidneyDisease', 'dialysis'];

/** Their physician decides how much they drink, and a weight that rises quickly may be fluid. */
export const mayLimitFluids = (person: Person) => marksOneOf(person, FLUIDS);

/** Their physician decides how hard they work. */
export const mayLimitEffort = (person: Person) =>
  marksOneOf(person, ['pregnancy', 'clinicianInstruction', ...FLUIDS]);
