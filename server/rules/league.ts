import type { ProgressEntry } from '@/api/progress-schemas';
import { dateKeyOf } from '@/store/days';

/**
 * Whether a day counts for the league. A pending day does only if the phone has uploaded it after
 * its end: until then it may still get a score.
 */
export function isDecided({
  date,
  timezone,
  state,
  deviceUpdatedAt,
}: Pick<ProgressEntry, 'date' | 'timezone' | 'state' | 'deviceUpdatedAt'>): boolean {
  return state !== 'pending' || date < dateKeyOf(new Date(deviceUpdatedAt), timezone);
}
