import { useLocalSearchParams } from 'expo-router';
import { type Exercise, getExercise } from '@/catalogue';
import { he } from '@/i18n/he';
import { SubScreenHeader } from '@/screen/headers';
import { MissingData } from '@/screen/missing-data';
import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { Screen, StateView } from '@/ui';
import { restoreWorkout } from './session/workout-persistence';
import { Workout } from './workout';

/** Plays one workout of the catalogue, continuing its open session if there is one. */
export function WorkoutPlayerScreen() {
  const { states, workout } = he;
  const { id = '', sessionId } = useLocalSearchParams<{ id: string; sessionId?: string }>();
  const exercise = getExercise(id);
  if (!exercise) {
    return (
      <Screen>
        <SubScreenHeader title={workout.title} />
        <StateView state="error" title={states.errorTitle} />
      </Screen>
    );
  }
  return <RestoredWorkout key={`${id}:${sessionId}`} exercise={exercise} sessionId={sessionId} />;
}

function RestoredWorkout({ exercise, sessionId }: { exercise: Exercise; sessionId?: string }) {
  const { store, session } = useApp();
  const { ownerId } = session;
  const restoring = useAsyncData(
    async () => ({ progress: await restoreWorkout(store, ownerId, exercise.id, sessionId) }),
    [exercise.id, sessionId],
  );
  if (restoring.data) return <Workout exercise={exercise} restored={restoring.data.progress} />;
  return (
    <Screen>
      <SubScreenHeader title={exercise.name} />
      <MissingData reading={restoring} title={he.workoutContinuity.restoreFailed} />
    </Screen>
  );
}
