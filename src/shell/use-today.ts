import { useEffect, useReducer } from 'react';
import { appState } from '@/platform/app-state';
import { type DateKey, dateKeyOf, endOfZonedDay } from '@/store/days';

/** The owner's day, also after an application that stayed open passes midnight. */
export function useToday(timeZone: string): DateKey {
  const [, lookAgain] = useReducer((count: number) => count + 1, 0);
  const today = dateKeyOf(new Date(), timeZone);

  useEffect(() => {
    const untilMidnight = endOfZonedDay(today, timeZone).getTime() - Date.now();
    const timer = setTimeout(lookAgain, untilMidnight + 1);
    // Timers stand still while the phone sleeps.
    const stopListening = appState.subscribe((state) => {
      if (state === 'active') lookAgain();
    });
    return () => {
      clearTimeout(timer);
      stopListening();
    };
  }, [today, timeZone]);

  return today;
}
