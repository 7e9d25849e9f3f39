import { useFocusEffect } from 'expo-router';
import { useCallback, useState } from 'react';
import { useApp } from '@/shell/use-app';

/** Imports steps whenever somebody comes to look, and when they ask for it. */
export function useStepsRefresh(onRefreshed: () => void) {
  const { syncHealth } = useApp();
  const [refreshing, setRefreshing] = useState(false);
  const [failed, setFailed] = useState(false);

  useFocusEffect(
    useCallback(() => {
      let current = true;
      syncHealth().then((done) => {
        if (current) setFailed(!done);
      });
      return () => {
        current = false;
      };
    }, [syncHealth]),
  );

  const refresh = async () => {
    setRefreshing(true);
    setFailed(false);
    setFailed(!(await syncHealth()));
    setRefreshing(false);
    onRefreshed();
  };
  return { refreshing, failed, refresh };
}

export type StepsRefresh = ReturnType<typeof useStepsRefresh>;
