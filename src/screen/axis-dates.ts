import { formatDate, weekdayShort } from '@/i18n/format';
import type { DateKey } from '@/store/days';

/** How a time axis writes its days: "18.12". */
export const axisDate = (date: DateKey) => formatDate(date).slice(0, 5);

/** How a bar for one day is labelled: by its weekday in a week, by its number in a longer time. */
export function barDate(date: DateKey, shownDays: number): string {
  return shownDays === 7 ? weekdayShort(date) : date.slice(-2);
}
