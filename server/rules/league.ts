import type { ProgressEntry } from '@/api/progress-schemas';
import { dateKeyOf } from '@/store/days';

/**
 * A day is missed only once its phone has told of it after it was over. Until then, what is still
 * open takes nobody out of the league.
 */
export function isDecided({
  date,
  timezone,
  state,
  deviceUpdatedAt,
}: Pick<ProgressEntry, 'date' | 'timezone' | 'state' | 'deviceUpdatedAt'>): boolean {
  return state !== 'pending' || date < dateKeyOf(new Date(deviceUpdatedAt), timezone);
}
