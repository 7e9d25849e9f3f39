import { useEffect, useReducer } from 'react';
import { appState } from '@/platform/app-state';
import { type DateKey, dateKeyOf, endOfZonedDay } from '@/store/days';

/** The owner's day, also after an application that stayed open passes midnight. */
export function useToday(timeZone: string): DateKey {
  const [now, readClock] = useReducer(
    () => Date.now(),
    null,
    () => Date.now(),
  );
  const today = dateKeyOf(new Date(now), timeZone);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a timer that ended too early, because the clock was set back, is followed by another
  useEffect(() => {
    const untilMidnight = endOfZonedDay(today, timeZone).getTime() - Date.now();
    const timer = setTimeout(readClock, untilMidnight + 1);
    return () => clearTimeout(timer);
  }, [today, timeZone, now]);

  // Timers stand still while the phone sleeps.
  useEffect(
    () =>
      appState.subscribe((state) => {
        if (state === 'active') readClock();
      }),
    [],
  );
  return today;
}
