import { formatClock } from '@/i18n/format';
import { minuteOfDayInZone } from '@/store/days';
import { useApp } from './use-app';

/**
 * Writes an instant, in ms or as text, as the owner's clock showed it: "06:40". What was written down
 * before a flight names the zone of its own.
 */
export function useClock(): (instant: number | string, zone?: string | null) => string {
  const { timeZone } = useApp();
  return (instant, zone) => formatClock(minuteOfDayInZone(new Date(instant), zone ?? timeZone));
}
