import { formatDate, weekdayShort } from '@/i18n/format';
import type { DateKey } from '@/store/days';

/** From here on, a day and month without the year could be mistaken for another date. */
const YEAR = 365;

/**
 * Formats a day for a time axis of so many days: "18.12", or "12.2026" on one that is longer than a
 * year.
 */
export function axisDate(date: DateKey, shownDays: number): string {
  return shownDays < YEAR ? formatDate(date).slice(0, 5) : formatDate(date).slice(3);
}

/** Label of one day's bar: the weekday in a chart of seven days, the day of the month otherwise. */
export function barDate(date: DateKey, shownDays: number): string {
  return shownDays === 7 ? weekdayShort(date) : date.slice(-2);
}
