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

/** Nobody is sent to a strenuous workout of whom it is known that it may harm them. */
const mayWorkHard = (person: Person) =>
  !mayLimitEffort(person) && (person?.ageYears ?? 0) < ELDERLY_AGE;

const ids = EXERCISES.map(({ id }) => id);
const gentleIds = EXERCISES.filter(({ intensity }) => intensity !== 'vigorous').map(({ id }) => id);

/** What the owner is to do that day: the same as everybody could, unless that does not suit them. */
export function plannedWorkoutOf(ownerId: string, day: DateKey, person: Person): string | null {
  const picked = pickDailyWorkout(ids, ownerId, day);
  if (mayWorkHard(person) || gentleIds.some((id) => id === picked)) return picked;
  return pickDailyWorkout(gentleIds, ownerId, day);
}
