import { useApp } from '@/shell/use-app';
import { useAsyncData } from '@/shell/use-async-data';
import { useAccountReadyOwner } from '../use-account-ready-owner';
import { readWorkoutJourneySessions } from './workout-journey';

/** The workouts that somebody began and did not finish. */
export function useJourney() {
  const { store, version } = useApp();
  const ownerId = useAccountReadyOwner();
  const { data, error, loading, reload } = useAsyncData(
    async () => (ownerId === null ? [] : readWorkoutJourneySessions(store, ownerId)),
    [ownerId],
    [version],
  );
  return {
    ownerId,
    sessions: data ?? [],
    loading,
    failed: error !== null,
    reload,
    /** Also when it is known that they cannot be read. */
    isKnown: ownerId === null || data !== null || error !== null,
  };
}

export type JourneyReading = ReturnType<typeof useJourney>;
