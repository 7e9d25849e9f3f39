import type { DateKey } from '@/store/days';
import { withWorkoutOwnerLock } from '@/store/owner-lock';
import type { Store } from '@/store/types';
import {
  ensureCurrent,
  type IsCurrent,
  OPEN_SESSION_STATES,
  readWorkoutProgress,
  type WorkoutProgress,
  withWorkoutProgress,
} from '@/store/workout-progress';
import { finishSession, getActiveSession, startSession } from '@/store/workout-sessions';

/**
 * The given session, or else the owner's newest open one if it is of this workout. Null if there is
 * none; throws if the given session is finished or of another workout.
 */
export async function restoreWorkout(
  store: Store,
  ownerId: string,
  workoutId: string,
  sessionId?: string,
): Promise<WorkoutProgress | null> {
  const newest = sessionId ? null : await getActiveSession(store, ownerId);
  const id = sessionId || (newest?.workoutId === workoutId ? newest.id : null);
  if (!id) return null;

  // Waits for the owner's lock: a pause from just before may still be on its way to the record.
  const progress = await withWorkoutProgress(store, ownerId, id, async (read) => read);
  const { state, ...session } = progress.session;
  if (session.workoutId !== workoutId || !OPEN_SESSION_STATES.some((open) => open === state)) {
    throw new Error('Workout session unavailable');
  }
  return progress;
}

type NewWorkout = {
  ownerId: string;
  workoutId: string;
  date: DateKey;
  planned: boolean;
  stepOrder: readonly number[];
};

export async function startWorkout(
  store: Store,
  workout: NewWorkout,
  isCurrent: IsCurrent,
): Promise<WorkoutProgress> {
  const session = await withWorkoutOwnerLock(store, workout.ownerId, async (store) => {
    ensureCurrent(isCurrent);
    return startSession(store, workout);
  });
  return { session, completedStepIndexes: [], skippedStepIndexes: [], legacyCompletedUnits: 0 };
}

/** The answers given in the summary of a workout. */
export type WorkoutAnswers = {
  difficulty: 'easy' | 'right' | 'hard' | null;
  discomfortNote: string;
  isShared: boolean;
};

type FinishedWorkout = WorkoutAnswers & { ownerId: string; sessionId: string; timezone: string };

export function finishWorkout(
  store: Store,
  { ownerId, sessionId, timezone, ...answers }: FinishedWorkout,
  isCurrent: IsCurrent,
): Promise<WorkoutProgress> {
  return withWorkoutProgress(
    store,
    ownerId,
    sessionId,
    async ({ session, completedStepIndexes }, store) => {
      if (session.state !== 'awaiting-summary') throw new Error('Workout summary unavailable');
      await finishSession(store, {
        ownerId,
        sessionId,
        completedUnits: completedStepIndexes.length,
        difficulty: answers.difficulty,
        discomfortNote: answers.discomfortNote.trim() || null,
        shareToFeed: answers.isShared,
        timezone,
      });
      return readWorkoutProgress(store, ownerId, sessionId);
    },
    isCurrent,
  );
}
