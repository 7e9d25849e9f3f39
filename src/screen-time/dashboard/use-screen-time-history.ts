import { useFocusEffect } from 'expo-router';
import { useCallback, useReducer, useState } from 'react';
import { appState } from '@/platform/app-state';
import { useApp } from '@/shell/use-app';
import { getScreenTimeHistory, type ScreenTimeHistory } from '../screen-time-day';

type Reading = { question: string; history: ScreenTimeHistory | null };

/**
 * Read whenever somebody comes to look, also from the phone's settings, where they may just have
 * allowed it.
 */
export function useScreenTimeHistory(days: number) {
  const { session, today, timeZone } = useApp();
  const question = [session.ownerId, today, timeZone, days].join(' ');
  const [reading, setReading] = useState<Reading | null>(null);
  const [loading, setLoading] = useState(true);
  const [reloads, reload] = useReducer((count: number) => count + 1, 0);

  useFocusEffect(
    // biome-ignore lint/correctness/useExhaustiveDependencies: asking again reads again
    useCallback(() => {
      let current = true;
      const show = (history: ScreenTimeHistory | null) => {
        if (!current) return;
        setReading({ question, history });
        setLoading(false);
      };
      setLoading(true);
      getScreenTimeHistory(today, days, timeZone).then(show, () => show(null));
      const stopListening = appState.subscribe((state) => {
        if (state === 'active') reload();
      });
      return () => {
        current = false;
        stopListening();
      };
    }, [question, today, days, timeZone, reloads]),
  );

  const isAnswered = reading?.question === question;
  const history = isAnswered ? reading.history : null;
  return { history, failed: isAnswered && !history && !loading, loading, reload };
}
