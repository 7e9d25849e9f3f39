import { hashText } from '@/store/content-hash';
import type { DateKey } from '@/store/days';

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

/** The same workout for everybody who names the same two things. */
export function pickGroupWorkout(
  ids: readonly string[],
  first: string,
  second: string,
): string | null {
  return pickBy(`${first}#${second}`, ids);
}
