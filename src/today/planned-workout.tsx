import { useRouter } from 'expo-router';
import { getExercise } from '@/catalogue';
import { counted } from '@/i18n/counted';
import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import type { DayScore } from '@/store/scoring';
import { useTheme } from '@/ui';
import { PlanRow } from './plan-row';

/** The day's workout, which the score waits for; or the one that was done in its place. */
export function PlannedWorkout({ dayScore: { components } }: { dayScore: DayScore }) {
  const { plannedWorkoutId } = useApp();
  const { colors } = useTheme();
  const router = useRouter();
  const workout = components.find(({ kind }) => kind === 'workout');
  const instead = workout?.instead;
  const exercise = getExercise(instead?.workoutId ?? plannedWorkoutId ?? '');
  if (!exercise || !workout) return null;
  return (
    <PlanRow
      title={instead ? he.today.otherWorkout : he.score.workout}
      detail={`${exercise.name} · ${counted(exercise.durationMinutes, 'minutes')}`}
      ratio={instead ? instead.ratio : workout.ratio}
      color={colors.domainWorkout}
      onPress={() => router.push(`/workout/${exercise.id}`)}
    />
  );
}
