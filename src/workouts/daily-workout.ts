import { EXERCISES } from '@/catalogue';
import { hashText } from '@/store/content-hash';
import type { DateKey } from '@/store/days';
import { mayLimitEffort } from '@/store/health-limits';
import type { ProfileRow } from '@/store/tables/profile';

/** Picks by the text's hash, so that every phone picks the same. */
const pickByHash = (text: string, ids: readonly string[]): string | null =>
  ids[hashText(text) % ids.length] ?? null;

/** The owner's workout for a day: the same all day, and usually another one the next day. */
export function pickDailyWorkout(
  ids: readonly string[],
  ownerId: string,
  dateKey: DateKey,
): string | null {
  return pickByHash(`${ownerId}|${dateKey}`, ids);
}

const ELDERLY_AGE = 65;

type Person = Pick<ProfileRow, 'ageYears' | 'flags'> | null;

/** Strenuous workouts are not suggested where age or health may limit the effort. */
const needsEasyWorkouts = (person: Person) =>
  (person?.ageYears ?? 0) >= ELDERLY_AGE || mayLimitEffort(person);

const ids = EXERCISES.map(({ id }) => id);
const easyIds = EXERCISES.filter(({ intensity }) => intensity !== 'vigorous').map(({ id }) => id);

/** The day's workout out of the whole catalogue, or out of its easier ones where needed. */
export function plannedWorkoutOf(ownerId: string, day: DateKey, person: Person): string | null {
  const picked = pickDailyWorkout(ids, ownerId, day);
  if (!needsEasyWorkouts(person) || easyIds.some((id) => id === picked)) return picked;
  return pickDailyWorkout(easyIds, ownerId, day);
}

/** The same workout on every phone for the same two texts, such as a group and a day. */
export function pickGroupWorkout(
  ids: readonly string[],
  first: string,
  second: string,
): string | null {
  return pickByHash(`${first}#${second}`, ids);
}
