import { useFocusEffect } from 'expo-router';
import { useCallback, useReducer, useState } from 'react';
import { useApp } from '@/shell/use-app';
import { readStepHistory, type StepHistory } from '../step-history';
import { useHistoryReader } from './use-history-owner';

/** What the latest reading gave; it stays while the next one runs, so that the page stands still. */
type Reading = 'none yet' | 'failed' | StepHistory;

/** Read whenever somebody comes to look, and with every change of data while they do. */
export function useStepHistory(days: number) {
  const { store, today, timeZone, stepsTarget: goal, version } = useApp();
  const reader = useHistoryReader();
  const [reading, setReading] = useState<Reading>('none yet');
  const [reloads, reload] = useReducer((count: number) => count + 1, 0);

  useFocusEffect(
    // biome-ignore lint/correctness/useExhaustiveDependencies: new data and a retry read again
    useCallback(() => {
      let current = true;
      const show = (next: Reading) => {
        if (current) setReading(next);
      };
      readStepHistory(store, reader, today, days, timeZone, goal).then(
        (history) => show(history ?? 'none yet'),
        () => show('failed'),
      );
      return () => {
        current = false;
      };
    }, [store, reader, today, days, timeZone, goal, version, reloads]),
  );

  return { reading, reload };
}
