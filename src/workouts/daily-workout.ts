import { EXERCISES } from '@/catalogue';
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

const ELDERLY_AGE = 65;

type Person = Pick<ProfileRow, 'ageYears' | 'flags'> | null;

/** Whom a strenuous workout may harm isn't sent to one. */
const shouldGoEasy = (person: Person) =>
  (person?.ageYears ?? 0) >= ELDERLY_AGE || mayLimitEffort(person);

const ids = EXERCISES.map(({ id }) => id);
const easyIds = EXERCISES.filter(({ intensity }) => intensity !== 'vigorous').map(({ id }) => id);

/** What the owner is to do that day: the same as everybody could, unless that may harm them. */
export function plannedWorkoutOf(ownerId: string, day: DateKey, person: Person): string | null {
  const picked = pickDailyWorkout(ids, ownerId, day);
  if (!shouldGoEasy(person) || easyIds.some((id) => id === picked)) return picked;
  return pickDailyWorkout(easyIds, ownerId, day);
}
