import { useState } from 'react';
import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { useFocusCount } from '@/screen/use-focus-count';
import type { DateKey } from '@/store/days';
import { readMonth } from './read-month';
import { readShownNight } from './read-shown-night';

/** The night that is looked at, the latest one at first, and the month it belongs to. */
export function useNights() {
  const { store, session, tonight, today, version } = useApp();
  const { ownerId } = session;
  const { saved } = tonight;
  const [choice, setChoice] = useState<{ date: DateKey; after?: number } | null>(null);
  // Whoever gets up looks for the night that was stored just now.
  const chosen = choice && choice.after === saved?.startedAt ? choice.date : (saved?.date ?? null);

  // The page stands still until the night of another day is there.
  const shown = useAsyncData(
    () => readShownNight(store, ownerId, { today, chosen }),
    [saved],
    [chosen, today, version, useFocusCount()],
  );
  const isShown = shown.data !== null;
  const month = useAsyncData(
    async () => (isShown ? readMonth(store, ownerId, today) : null),
    [],
    [isShown, today, version],
  );
  const date = chosen ?? shown.data?.date ?? today;
  const isWrong = shown.error !== null && shown.data?.date !== date;
  return {
    date,
    shown: isWrong ? null : shown.data,
    month: month.data,
    hasFailed: shown.error !== null || month.error !== null,
    choose: (date: DateKey) => setChoice({ date, after: saved?.startedAt }),
    reload() {
      if (shown.error) shown.reload();
      if (month.error) month.reload();
    },
  };
}
