import { formatDate, weekdayShort } from '@/i18n/format';
import type { DateKey } from '@/store/days';

/** Formats a day for a time axis: "18.12". */
export const axisDate = (date: DateKey) => formatDate(date).slice(0, 5);

/** Label of one day's bar: the weekday in a chart of seven days, the day of the month otherwise. */
export function barDate(date: DateKey, shownDays: number): string {
  return shownDays === 7 ? weekdayShort(date) : date.slice(-2);
}
