import type { Exercise, ExerciseStep } from '@/catalogue';
import type { WorkoutSessionRow } from '@/store/tables/workouts';
import type { Store } from '@/store/types';
import { OPEN_SESSION_STATES } from '@/store/workout-progress';

/** The workout that the continuing-workout card offers, and the address it opens. */
export type WorkoutJourney = {
  exercise: Exercise;
  href: `/workout/${string}`;
} & (
  | { kind: 'daily' }
  | { kind: 'summary'; sessionId: string }
  | { kind: 'continue'; sessionId: string; isPaused: boolean; currentStep: ExerciseStep | null }
);

/** Reads open sessions only: the record may hold years of finished ones. */
export function readWorkoutJourneySessions(
  store: Store,
  ownerId: string,
): Promise<WorkoutSessionRow[]> {
  return store.all('workout_session', { where: { ownerId, state: OPEN_SESSION_STATES } });
}

/** An invalid date sorts as the oldest. */
const createdAt = (session: WorkoutSessionRow) => Date.parse(session.createdAt) || 0;
const isPlaying = ({ state }: WorkoutSessionRow) => state === 'active' || state === 'paused';

/** Running and paused sessions come before those awaiting their summary, newer before older. */
const byUrgency = (one: WorkoutSessionRow, other: WorkoutSessionRow) =>
  Number(isPlaying(other)) - Number(isPlaying(one)) ||
  createdAt(other) - createdAt(one) ||
  one.id.localeCompare(other.id);

/** Null if there is neither an open session nor a planned workout. */
export function selectWorkoutJourney(
  sessions: readonly WorkoutSessionRow[],
  plannedWorkoutId: string | null,
  exercises: readonly Exercise[],
): WorkoutJourney | null {
  const find = (workoutId: string | null) => exercises.find(({ id }) => id === workoutId);

  const session = sessions
    .filter(({ confirmed, workoutId }) => !confirmed && find(workoutId))
    .sort(byUrgency)[0];
  const exercise = find(session?.workoutId ?? plannedWorkoutId);
  if (!exercise) return null;
  const href = `/workout/${encodeURIComponent(exercise.id)}` as const;
  if (!session) return { kind: 'daily', exercise, href };

  const offered = {
    exercise,
    sessionId: session.id,
    href: `${href}?sessionId=${encodeURIComponent(session.id)}` as const,
  };
  if (!isPlaying(session)) return { kind: 'summary', ...offered };
  return {
    kind: 'continue',
    isPaused: session.state === 'paused',
    currentStep: exercise.steps[session.currentStepIndex] ?? null,
    ...offered,
  };
}
