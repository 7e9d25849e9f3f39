import { hashText } from '@/store/content-hash';
import type { DateKey } from '@/store/days';
import { EXERCISES } from '@/workouts/catalogue';

function pickBy(text: string, ids: readonly string[]): string | null {
  return ids[hashText(text) % ids.length] ?? null;
}

/** One workout for the whole day, another one on most other days. */
export function pickDailyWorkout(
  ids: readonly string[],
  ownerId: string,
  dateKey: DateKey,
): string | null {
  return pickBy(`${ownerId}|${dateKey}`, ids);
}

const EVERY_WORKOUT = EXERCISES.map(({ id }) => id);

/** What the owner is to do that day, out of all there is. */
export function plannedWorkoutOf(ownerId: string, day: DateKey): string | null {
  return pickDailyWorkout(EVERY_WORKOUT, ownerId, day);
}

/** The same workout for everybody who names the same two things. */
export function pickGroupWorkout(
  ids: readonly string[],
  first: string,
  second: string,
): string | null {
  return pickBy(`${first}#${second}`, ids);
}
