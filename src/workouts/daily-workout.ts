import { EXERCISES } from '@/catalogue';
import { hashText } from '@/store/content-hash';
import type { DateKey } from '@/store/days';

/** One workout for the whole day, another one on most other days. */
export function pickDailyWorkout(
  ids: readonly string[],
  ownerId: string,
  dateKey: DateKey,
): string | null {
  return ids[hashText(`${ownerId}|${dateKey}`) % ids.length] ?? null;
}

const EVERY_WORKOUT = EXERCISES.map(({ id }) => id);

/** What the owner is to do that day, out of all there is. */
export function plannedWorkoutOf(ownerId: string, day: DateKey): string | null {
  return pickDailyWorkout(EVERY_WORKOUT, ownerId, day);
}
