import { EXERCISES, type Exercise } from '@/catalogue';
import { hashText } from '@/store/content-hash';
import type { DateKey } from '@/store/days';
import { mayLimitEffort } from '@/store/health-limits';
import type { ProfileRow } from '@/store/tables/profile';

const pickBy = (text: string, ids: readonly string[]): string | null =>
  ids[hashText(text) % ids.length] ?? null;

/** One workout for the whole day, another one on most other days. */
export function pickDailyWorkout(
  ids: readonly string[],
  ownerId: string,
  dateKey: DateKey,
): string | null {
  return pickBy(`${ownerId}|${dateKey}`, ids);
}

const ELDERLY_AGE = 65;

type Person = Pick<ProfileRow, 'ageYears' | 'equipment' | 'flags'> | null;

/** Nobody is sent to a strenuous workout of whom it is not known that it suits them. */
function mayWorkHard(person: Person): boolean {
  if (!person?.ageYears || person.ageYears >= ELDERLY_AGE) return false;
  return !mayLimitEffort(person);
}

/** Everybody finds a chair, but not a band. */
const hasBand = (person: Person) => person?.equipment?.includes('resistanceBand') ?? false;

const idsOf = (exercises: readonly Exercise[]) => exercises.map(({ id }) => id);

/** What the owner is to do that day: the same as everybody could, unless that does not suit them. */
export function plannedWorkoutOf(ownerId: string, day: DateKey, person: Person): string | null {
  const suiting = EXERCISES.filter(
    ({ intensity, equipment }) =>
      (intensity !== 'vigorous' || mayWorkHard(person)) &&
      (!equipment.includes('resistanceBand') || hasBand(person)),
  );
  const picked = pickDailyWorkout(idsOf(EXERCISES), ownerId, day);
  if (suiting.some(({ id }) => id === picked)) return picked;
  return pickDailyWorkout(idsOf(suiting), ownerId, day);
}

/** The same workout for everybody who names the same two things. */
export function pickGroupWorkout(
  ids: readonly string[],
  first: string,
  second: string,
): string | null {
  return pickBy(`${first}#${second}`, ids);
}
