import { type Exercise, getExercise } from '@/catalogue';
import { withWorkoutOwnerLock } from './owner-lock';
import type { SessionStepRow, WorkoutSessionRow } from './tables/workouts';
import type { LockedStore, Store } from './types';

export const OPEN_SESSION_STATES = ['active', 'paused', 'awaiting-summary'] as const;

export type WorkoutProgress = {
  session: WorkoutSessionRow;
  completedStepIndexes: readonly number[];
  skippedStepIndexes: readonly number[];
  /** The session's own count if no step is marked, else 0. */
  legacyCompletedUnits: number;
};

/** The screen, workout or account changed, so the result is no longer needed. */
export class WorkoutProgressCancelled extends Error {
  override readonly name = 'WorkoutProgressCancelled';

  constructor() {
    super('Workout owner changed');
  }
}

export type IsCurrent = () => boolean;

export function ensureCurrent(isCurrent: IsCurrent): void {
  if (!isCurrent()) throw new WorkoutProgressCancelled();
}

export function workoutElapsedAt(
  session: Pick<WorkoutSessionRow, 'state' | 'accumulatedMs' | 'lastResumedAt'>,
  now: number,
): number {
  const resumed = session.state === 'active' ? Date.parse(session.lastResumedAt ?? '') : Number.NaN;
  return session.accumulatedMs + (now > resumed ? now - resumed : 0);
}

export function workoutOf(session: WorkoutSessionRow): Exercise {
  const workout = getExercise(session.workoutId);
  if (!workout?.steps[session.currentStepIndex]) throw new Error('Workout content unavailable');
  return workout;
}

/** The latest valid mark of each step. */
async function readMarks(store: Store, session: WorkoutSessionRow) {
  const { steps } = workoutOf(session);
  const rows = await store.all('session_step', {
    where: {
      sessionId: session.id,
      exerciseId: session.workoutId,
      completed: [0, 1],
      skipped: [0, 1],
    },
  });
  const marks = new Map<number, SessionStepRow>();
  for (const row of rows) {
    if (!steps[row.stepIndex] || (row.completed && row.skipped)) continue;
    const kept = marks.get(row.stepIndex);
    if (!kept || row.at >= kept.at) marks.set(row.stepIndex, row);
  }
  return [...marks.values()].sort((a, b) => a.stepIndex - b.stepIndex);
}

export async function readWorkoutProgress(
  store: Store,
  ownerId: string,
  sessionId: string,
): Promise<WorkoutProgress> {
  const session = await store.get('workout_session', sessionId);
  if (session?.ownerId !== ownerId) throw new Error('Workout session unavailable');
  const marks = await readMarks(store, session);
  return {
    session,
    completedStepIndexes: marks.filter((mark) => mark.completed).map((mark) => mark.stepIndex),
    skippedStepIndexes: marks.filter((mark) => mark.skipped).map((mark) => mark.stepIndex),
    legacyCompletedUnits: marks.length === 0 ? Math.max(0, session.completedUnits) : 0,
  };
}

/**
 * Runs a task on the current progress under the owner's lock. The task uses the store it receives.
 */
export function withWorkoutProgress<Result>(
  store: Store,
  ownerId: string,
  sessionId: string,
  task: (progress: WorkoutProgress, store: LockedStore) => Promise<Result>,
  isCurrent: IsCurrent = () => true,
): Promise<Result> {
  return withWorkoutOwnerLock(store, ownerId, async (store) => {
    ensureCurrent(isCurrent);
    const progress = await readWorkoutProgress(store, ownerId, sessionId);
    ensureCurrent(isCurrent);
    return task(progress, store);
  });
}
