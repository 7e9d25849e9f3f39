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
import { transitionWorkoutProgress } from '@/store/workout-transitions';

/** No step takes longer. */
const LONGEST_STEP_MS = 5 * 60_000;

/**
 * Whoever leaves a workout pauses it. One that still runs ended with the application or the phone:
 * after a while it is as if it had been paused at the last sign of the person.
 */
async function pausedIfCutOff(store: Store, progress: WorkoutProgress): Promise<WorkoutProgress> {
  const { id, ownerId, state, lastResumedAt } = progress.session;
  if (state !== 'active') return progress;
  const marks = await store.all('session_step', { where: { sessionId: id } });
  const signs = [lastResumedAt, ...marks.map((mark) => mark.at)];
  const at = Math.max(...signs.map((sign) => Date.parse(sign ?? '') || 0));
  if (Date.now() - at < LONGEST_STEP_MS) return progress;
  return transitionWorkoutProgress(store, ownerId, id, { kind: 'pause', at });
}

/** Where somebody left this workout; null when they did not begin it, or began another since. */
export async function restoreWorkout(
  store: Store,
  ownerId: string,
  workoutId: string,
  sessionId?: string,
): Promise<WorkoutProgress | null> {
  const newest = sessionId ? null : await getActiveSession(store, ownerId);
  const id = sessionId || (newest?.workoutId === workoutId ? newest.id : null);
  if (!id) return null;

  // In its turn: the pause of whoever left a moment ago may still be written.
  const progress = await withWorkoutProgress(store, ownerId, id, async (read) => read);
  const { state, ...session } = progress.session;
  if (session.workoutId !== workoutId || !OPEN_SESSION_STATES.some((open) => open === state)) {
    throw new Error('Workout session unavailable');
  }
  return pausedIfCutOff(store, progress);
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

/** What somebody says of a workout when it is over. */
export type WorkoutAnswers = {
  difficulty: 'easy' | 'right' | 'hard' | null;
  discomfortNote: string;
  isShared: boolean;
};

type Finished = WorkoutAnswers & { ownerId: string; sessionId: string };

/** One that is finished already stays as it is: the person may not have been told. */
export function finishWorkout(
  store: Store,
  { ownerId, sessionId, ...answers }: Finished,
  isCurrent: IsCurrent,
): Promise<WorkoutProgress> {
  return withWorkoutProgress(
    store,
    ownerId,
    sessionId,
    async ({ session, completedStepIndexes }, store) => {
      if (session.state !== 'awaiting-summary' && session.state !== 'completed') {
        throw new Error('Workout summary unavailable');
      }
      await finishSession(store, {
        ownerId,
        sessionId,
        completedUnits: completedStepIndexes.length,
        difficulty: answers.difficulty,
        discomfortNote: answers.discomfortNote.trim() || null,
        shareToFeed: answers.isShared,
      });
      return readWorkoutProgress(store, ownerId, sessionId);
    },
    isCurrent,
  );
}
