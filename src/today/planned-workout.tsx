import { useRouter } from 'expo-router';
import { getExercise } from '@/catalogue';
import { counted } from '@/i18n/counted';
import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import type { DayScore } from '@/store/scoring';
import { useTheme } from '@/ui';
import { PlanRow } from './plan-row';

/** The day's workout, which the score waits for; whoever did another one owes none. */
export function PlannedWorkout({ dayScore: { components } }: { dayScore: DayScore }) {
  const { plannedWorkoutId } = useApp();
  const { colors } = useTheme();
  const router = useRouter();
  const exercise = plannedWorkoutId ? getExercise(plannedWorkoutId) : undefined;
  const workout = components.find(({ kind, applied }) => kind === 'workout' && applied);
  if (!exercise || !workout) return null;
  return (
    <PlanRow
      title={he.score.workout}
      detail={`${exercise.name} · ${counted(exercise.durationMinutes, 'minutes')}`}
      ratio={workout.ratio}
      color={colors.domainWorkout}
      onPress={() => router.push(`/workout/${exercise.id}`)}
    />
  );
}
