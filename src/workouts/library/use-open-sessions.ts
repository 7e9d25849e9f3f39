import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { readWorkoutJourneySessions } from './workout-journey';

/** The owner's unfinished workout sessions, for the continuing-workout card. */
export function useOpenSessions() {
  const { store, session, version } = useApp();
  const { ownerId } = session;
  const { data, error, loading, reload } = useAsyncData(
    () => readWorkoutJourneySessions(store, ownerId),
    [],
    { refreshOn: [version] },
  );
  return {
    sessions: data ?? [],
    loading,
    failed: error !== null,
    reload,
    /** True once the first read has ended, successfully or not. */
    isSettled: data !== null || error !== null,
  };
}

export type OpenSessions = ReturnType<typeof useOpenSessions>;
