import { useFocusEffect } from 'expo-router';
import { useCallback, useReducer, useState } from 'react';
import { useApp } from '@/shell/use-app';
import type { DateKey } from '@/store/days';
import { readStepHistory, type StepHistory } from '../step-history';
import { useHistoryReader } from './use-history-owner';

type Reading = { days: number; today: DateKey; goal: number; history: StepHistory | null };

/** Read whenever somebody comes to look, and with every change of data while they do. */
export function useStepHistory(days: number) {
  const { store, today, timeZone, stepsTarget: goal, version } = useApp();
  const reader = useHistoryReader();
  const [reading, setReading] = useState<Reading | null>(null);
  const [reloads, reload] = useReducer((count: number) => count + 1, 0);

  useFocusEffect(
    // biome-ignore lint/correctness/useExhaustiveDependencies: new data and a retry read again
    useCallback(() => {
      let current = true;
      const show = (history: StepHistory | null) => {
        if (current) setReading({ days, today, goal, history });
      };
      readStepHistory(store, reader, today, days, timeZone, goal).then(show, () => show(null));
      return () => {
        current = false;
      };
    }, [store, reader, today, days, timeZone, goal, version, reloads]),
  );

  const isAsked = reading?.days === days && reading.today === today && reading.goal === goal;
  const history = isAsked ? reading.history : null;
  return { history, failed: isAsked && !history, reload };
}
