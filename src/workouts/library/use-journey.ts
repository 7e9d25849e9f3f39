import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { readDoneWorkouts, readWorkoutJourneySessions } from './workout-journey';

/** The workouts that somebody began and did not finish, and those that they did today. */
export function useJourney() {
  const { store, session, today, version } = useApp();
  const { ownerId } = session;
  const { data, error, loading, reload } = useAsyncData(
    async () => {
      const [sessions, done] = await Promise.all([
        readWorkoutJourneySessions(store, ownerId),
        readDoneWorkouts(store, ownerId, today),
      ]);
      return { sessions, done };
    },
    [],
    [today, version],
  );
  return {
    sessions: data?.sessions ?? [],
    done: data?.done ?? [],
    loading,
    failed: error !== null,
    reload,
    /** Also when it is known that they cannot be read. */
    isKnown: data !== null || error !== null,
  };
}

export type JourneyReading = ReturnType<typeof useJourney>;
