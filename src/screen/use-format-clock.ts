import { createContext, useContext } from 'react';
import { formatClock } from '@/i18n/format';
import { minuteOfDayInZone } from '@/store/days';
import { useApp } from './use-app';

/** For times of another place, such as those of a night before a flight. */
export const ClockZone = createContext<string | undefined>(undefined);

/**
 * Returns a function that formats an instant as "06:40", in the zone that `ClockZone` provides or else
 * in the owner's.
 */
export function useFormatClock(): (instant: number | string) => string {
  const { timeZone } = useApp();
  const zone = useContext(ClockZone) || timeZone;
  return (instant) => formatClock(minuteOfDayInZone(new Date(instant), zone));
}
