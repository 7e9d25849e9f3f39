import { EXERCISES, type Exercise } from '@/catalogue';
import { hashText } from '@/store/content-hash';
import type { DateKey } from '@/store/days';
import { mayLimitEffort } from '@/store/health-limits';
import type { ProfileRow } from '@/store/tables/profile';

/** One workout for the whole day, another one on most other days. */
export function pickDailyWorkout(
  ids: readonly string[],
  ownerId: string,
  dateKey: DateKey,
): string | null {
  return ids[hashText(`${ownerId}|${dateKey}`) % ids.length] ?? null;
}

const idsOf = (exercises: readonly Exercise[]) => exercises.map(({ id }) => id);
const EVERY_WORKOUT = idsOf(EXERCISES);
const GENTLE_WORKOUTS = idsOf(EXERCISES.filter(({ intensity }) => intensity !== 'vigorous'));

const ELDERLY_AGE = 65;

type Person = Pick<ProfileRow, 'ageYears' | 'flags'> | null;

/** Nobody is sent to a strenuous workout of whom it is not known that it suits them. */
function mayWorkHard(person: Person): boolean {
  if (!person?.ageYears || person.ageYears >= ELDERLY_AGE) return false;
  return !mayLimitEffort(person);
}

/** What the owner is to do that day, out of all there is. */
export function plannedWorkoutOf(ownerId: string, day: DateKey, person: Person): string | null {
  const picked = pickDailyWorkout(EVERY_WORKOUT, ownerId, day);
  const suits = mayWorkHard(person) || GENTLE_WORKOUTS.some((id) => id === picked);
  return suits ? picked : pickDailyWorkout(GENTLE_WORKOUTS, ownerId, day);
}
