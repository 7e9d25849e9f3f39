import { useState } from 'react';
import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { useFocusCount } from '@/screen/use-focus-count';
import { addDays, type DateKey } from '@/store/days';
import { readJournal } from './read-journal';

/**
 * An open page stays on its day, also after midnight. Whoever opens it again on another day begins
 * with that one, so that a breakfast is not written into the day before.
 */
function useShownDay(today: DateKey, focusCount: number) {
  const [chosen, setChosen] = useState({ day: today, today, focusCount });
  const isOld = chosen.today !== today && chosen.focusCount !== focusCount;
  return {
    day: isOld ? today : chosen.day,
    show: (day: DateKey) => setChosen({ day, today, focusCount }),
  };
}

export function useJournal() {
  const { store, session, today, version } = useApp();
  const focusCount = useFocusCount();
  const { day, show } = useShownDay(today, focusCount);
  // Until the meals of another day are read, those of the last one stay on the page. What is added
  // meanwhile belongs to the day that was chosen.
  const { data, loading, error, reload } = useAsyncData(
    () => readJournal(store, session.ownerId, day),
    [],
    [day, version, focusCount],
  );
  return {
    journal: error || !data ? null : { ...data, date: day },
    loading,
    reload,
    step(days: 1 | -1) {
      const next = addDays(day, days);
      // Quick presses come before the last of these days is on the screen.
      if (next <= today) show(next);
    },
  };
}
export type Journal = ReturnType<typeof useJournal>;
