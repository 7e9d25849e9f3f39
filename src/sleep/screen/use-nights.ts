import { useState } from 'react';
import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { useFocusCount } from '@/screen/use-focus-count';
import type { DateKey } from '@/store/days';
import { readMonth } from './read-month';
import { readShownNight } from './read-shown-night';

/** The chosen night, at first the latest one, and the data of the last thirty days. */
export function useNights() {
  const { store, session, tonight, today, version } = useApp();
  const { ownerId } = session;
  const { saved } = tonight;
  const [choice, setChoice] = useState<{ date: DateKey; after?: number } | null>(null);
  // A night that is saved after the choice takes its place.
  const chosen = choice && choice.after === saved?.startedAt ? choice.date : (saved?.date ?? null);

  // The previous night stays on the page until the chosen one is read.
  const shown = useAsyncData(() => readShownNight(store, ownerId, { today, chosen }), [saved], {
    refreshOn: [chosen, today, version, useFocusCount()],
  });
  const isShown = shown.data !== null;
  const month = useAsyncData(async () => (isShown ? readMonth(store, ownerId, today) : null), [], {
    refreshOn: [isShown, today, version],
  });
  const date = (!shown.error && chosen) || (shown.data?.date ?? today);
  const reload = () => {
    if (shown.error) shown.reload();
    if (month.error) month.reload();
  };
  return {
    /** If the chosen night can't be read, the date of the one that stays. */
    date,
    shown: shown.data,
    month: month.data,
    hasFailed: shown.error !== null || month.error !== null,
    choose(date: DateKey) {
      setChoice({ date, after: saved?.startedAt });
      // The same choice again would read nothing.
      reload();
    },
    reload,
  };
}
