import { formatDate, weekdayShort } from '@/i18n/format';
import { type DateKey, diffDays } from '@/store/days';

const YEAR_DAYS = 365;

/** How a time axis writes its days: "18.12", or "12.2026" where it spans more than a year. */
export function axisDates(first: DateKey, last: DateKey): (date: DateKey) => string {
  const isLong = diffDays(first, last) > YEAR_DAYS;
  return (date) => (isLong ? formatDate(date).slice(3) : formatDate(date).slice(0, 5));
}

/** How a bar for one day is labelled: by its weekday in a week, by its number in a longer time. */
export function barDate(date: DateKey, shownDays: number): string {
  return shownDays === 7 ? weekdayShort(date) : date.slice(-2);
}
