import { formatClock } from '@/i18n/format';
import { minuteOfDayInZone } from '@/store/days';
import { useApp } from './use-app';

/** Returns a function that formats an instant as "06:40" in the owner's time zone. */
export function useFormatClock(): (instant: number | string) => string {
  const { timeZone } = useApp();
  return (instant) => formatClock(minuteOfDayInZone(new Date(instant), timeZone));
}
