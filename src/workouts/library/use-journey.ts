import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { readWorkoutJourneySessions } from './workout-journey';

/** The workouts that somebody began and did not finish. */
export function useJourney() {
  const { store, session, version } = useApp();
  const { ownerId } = session;
  const { data, error, loading, reload } = useAsyncData(
    () => readWorkoutJourneySessions(store, ownerId),
    [],
    [version],
  );
  return {
    sessions: data ?? [],
    loading,
    failed: error !== null,
    reload,
    /** Also when it is known that they cannot be read. */
    isKnown: data !== null || error !== null,
  };
}

export type JourneyReading = ReturnType<typeof useJourney>;
