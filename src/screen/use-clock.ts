import { formatClock } from '@/i18n/format';
import { minuteOfDayInZone } from '@/store/days';
import { useApp } from './use-app';

/** Writes an instant, in ms or as text, as the owner's clock showed it, here or in that zone: "06:40". */
export function useClock(zone?: string | null): (instant: number | string) => string {
  const { timeZone } = useApp();
  return (instant) => formatClock(minuteOfDayInZone(new Date(instant), zone ?? timeZone));
}
