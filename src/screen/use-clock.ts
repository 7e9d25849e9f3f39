import { formatClock } from '@/i18n/format';
import { minuteOfDayInZone } from '@/store/days';
import { useApp } from './use-app';

/** Writes an instant, in ms or as text, as the owner's clock showed it: "06:40". */
export function useClock(): (instant: number | string) => string {
  const { timeZone } = useApp();
  return (instant) => formatClock(minuteOfDayInZone(new Date(instant), timeZone));
}
