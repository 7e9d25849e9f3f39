import { formatDate } from '@/i18n/format';
import { type DateKey, diffDays } from '@/store/days';

const YEAR_DAYS = 365;

/** How a time axis writes its days: "18.12", or "12.2026" where it spans more than a year. */
export function axisDates(first: DateKey, last: DateKey): (date: DateKey) => string {
  const isLong = diffDays(first, last) > YEAR_DAYS;
  return (date) => (isLong ? formatDate(date).slice(3) : formatDate(date).slice(0, 5));
}
