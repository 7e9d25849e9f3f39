import { useState } from 'react';
import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { useFocusCount } from '@/screen/use-focus-count';
import { addDays, type DateKey } from '@/store/days';
import { readJournal } from './read-journal';

/**
 * The chosen day. An open page keeps it after midnight. On a return on another day it is reset to today,
 * so that breakfast is not logged for the day before.
 */
function useChosenDay(today: DateKey, focusCount: number) {
  const [chosen, setChosen] = useState({ day: today, today, focusCount });
  const isOld = chosen.today !== today && chosen.focusCount !== focusCount;
  return {
    day: isOld ? today : chosen.day,
    choose: (day: DateKey) => setChosen({ day, today, focusCount }),
  };
}

export function useJournal() {
  const { store, session, today, version } = useApp();
  const focusCount = useFocusCount();
  const { day, choose } = useChosenDay(today, focusCount);
  // The meals of the previous day stay on the page until those of the chosen one are read. An entry that
  // is added meanwhile belongs to the chosen day.
  const { data, loading, error, reload } = useAsyncData(
    () => readJournal(store, session.ownerId, day),
    [],
    { refreshOn: [day, version] },
  );
  return {
    day: error || !data ? null : { ...data, date: day },
    loading,
    reload,
    step(days: 1 | -1) {
      const next = addDays(day, days);
      // Checked here too: quick presses arrive before the button is disabled.
      if (next <= today) choose(next);
    },
  };
}
export type Journal = ReturnType<typeof useJournal>;
