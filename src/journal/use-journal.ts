import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { useVisitState } from '@/screen/use-visit-state';
import { addDays } from '@/store/days';
import { readJournal } from './read-journal';

export function useJournal() {
  const { store, session, today, version } = useApp();
  const [day, choose] = useVisitState(today);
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
