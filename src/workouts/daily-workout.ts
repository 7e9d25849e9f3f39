import { EXERCISES } from '@/catalogue';
import { hashText } from '@/store/content-hash';
import type { DateKey } from '@/store/days';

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

const ids = EXERCISES.map(({ id }) => id);
const easyIds = EXERCISES.filter(({ intensity }) => intensity !== 'vigorous').map(({ id }) => id);

/**
 * The owner's workout of the day. The strenuous one could harm some people, so it is never picked:
 * its days go to the others.
 */
export function plannedWorkoutOf(ownerId: string, day: DateKey): string | null {
  const picked = pickDailyWorkout(ids, ownerId, day);
  return easyIds.some((id) => id === picked) ? picked : pickDailyWorkout(easyIds, ownerId, day);
}

/**
 * The same workout on every phone for the same two texts, such as a group and a day. Not used by a
 * screen yet.
 */
export function pickGroupWorkout(
  ids: readonly string[],
  first: string,
  second: string,
): string | null {
  return pickByHash(`${first}#${second}`, ids);
}
