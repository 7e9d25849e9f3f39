import { formatClock } from '@/i18n/format';
import { useApp } from '@/screen/use-app';
import { minuteOfDayInZone } from '@/store/days';

/** Writes an instant, in ms or as text, as the owner's clock showed it: "06:40". */
export function useNightClock(): (instant: number | string) => string {
  const { timeZone } = useApp();
  return (instant) => formatClock(minuteOfDayInZone(new Date(instant), timeZone));
}
