import { useEffect, useReducer } from 'react';
import { onReturn } from '@/platform/app-state/on-return';
import { type DateKey, dateKeyOf, endOfZonedDay } from '@/store/days';

/** The current day in the owner's time zone; changes at midnight while the application is open. */
export function useToday(timeZone: string): DateKey {
  const [now, readClock] = useReducer(
    () => Date.now(),
    null,
    () => Date.now(),
  );
  const today = dateKeyOf(new Date(now), timeZone);

  // biome-ignore lint/correctness/useExhaustiveDependencies: `now` starts another timer when the first ended before midnight, because the clock was set back
  useEffect(() => {
    const untilMidnight = endOfZonedDay(today, timeZone).getTime() - Date.now();
    const timer = setTimeout(readClock, untilMidnight + 1);
    return () => clearTimeout(timer);
  }, [today, timeZone, now]);

  // Timers are paused while the phone sleeps.
  useEffect(() => onReturn(readClock), []);
  return today;
}
