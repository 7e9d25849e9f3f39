import type { DateKey } from './days';
import { nextStepInOrder, playableOrder } from './step-order';
import type { SessionStepRow, WorkoutSessionRow } from './tables/workouts';
import type { LockedStore, Store } from './types';
import {
  ensureCurrent,
  type IsCurrent,
  OPEN_SESSION_STATES,
  readWorkoutProgress,
  type WorkoutProgress,
  withWorkoutProgress,
  workoutElapsedAt,
  workoutOf,
} from './workout-progress';
import { updateSession } from './workout-sessions';

type StepEvent =
  | { kind: 'complete' | 'skip'; stepIndex: number }
  | { kind: 'set-step'; stepIndex: number; completed: boolean };

type SessionEvent =
  | { kind: 'pause' | 'summary' }
  /** A workout without a completed step counts for the day on which it is resumed, if that is given. */
  | { kind: 'resume'; day?: { date: DateKey; planned: boolean } }
  | { kind: 'navigate'; position: number };

/** `at` is the moment of the event in milliseconds, now when absent. */
export type WorkoutProgressEvent = (StepEvent | SessionEvent) & { at?: number };

type SessionChange = Partial<WorkoutSessionRow>;

const stopped = (session: WorkoutSessionRow, state: string, at: number): SessionChange => ({
  state,
  accumulatedMs: workoutElapsedAt(session, at),
  lastResumedAt: null,
});

/** The session's change, or null if it is in the target state already. */
function changeBy(
  event: SessionEvent,
  session: WorkoutSessionRow,
  at: number,
): SessionChange | null {
  switch (event.kind) {
    case 'pause':
      return session.state === 'active' ? stopped(session, 'paused', at) : null;
    case 'resume': {
      if (session.state !== 'paused') return null;
      const resumed = { state: 'active', lastResumedAt: new Date(at).toISOString() };
      if (!event.day || session.completedUnits > 0) return resumed;
      return { ...resumed, date: event.day.date, planned: event.day.planned ? 1 : 0 };
    }
    case 'summary':
      return stopped(session, 'awaiting-summary', at);
    case 'navigate':
      if (session.state === 'awaiting-summary' || !workoutOf(session).steps[event.position]) {
        throw new Error('Invalid workout step');
      }
      return { currentStepIndex: event.position };
  }
}

/** The mark for the event's step. Skipping a completed step keeps it completed. */
function markBy(event: StepEvent, progress: WorkoutProgress, at: number): SessionStepRow {
  const { session, completedStepIndexes } = progress;
  const { stepIndex } = event;
  if (!workoutOf(session).steps[stepIndex]) throw new Error('Invalid workout step');
  const isPlaying = session.state === 'active' && session.currentStepIndex === stepIndex;
  if (event.kind !== 'set-step' && !isPlaying) throw new Error('Workout step has changed');

  const completed =
    event.kind === 'set-step'
      ? event.completed
      : event.kind === 'complete' || completedStepIndexes.includes(stepIndex);
  return {
    id: `step:${session.id}:${stepIndex}`,
    sessionId: session.id,
    exerciseId: session.workoutId,
    stepIndex,
    completed: completed ? 1 : 0,
    skipped: event.kind === 'skip' && !completed ? 1 : 0,
    at: new Date(at).toISOString(),
  };
}

function advanced(session: WorkoutSessionRow, order: readonly number[], at: number): SessionChange {
  const next = nextStepInOrder(order, session.currentStepIndex);
  return next === null ? stopped(session, 'awaiting-summary', at) : { currentStepIndex: next };
}

/** Applies an event of the workout player to the stored session. */
export function transitionWorkoutProgress(
  store: Store,
  ownerId: string,
  sessionId: string,
  event: WorkoutProgressEvent,
  isCurrent: IsCurrent = () => true,
  stepOrder?: readonly number[],
): Promise<WorkoutProgress> {
  const at = event.at ?? Date.now();

  async function save(store: LockedStore, progress: WorkoutProgress, change: SessionChange) {
    ensureCurrent(isCurrent);
    const session = await updateSession(store, { ...progress.session, ...change });
    return { ...progress, session };
  }

  async function transition(progress: WorkoutProgress, store: LockedStore) {
    const { session } = progress;
    if (!OPEN_SESSION_STATES.some((state) => state === session.state)) {
      throw new Error('Workout session is already closed');
    }
    if (!('stepIndex' in event)) {
      const change = changeBy(event, session, at);
      return change ? save(store, progress, change) : progress;
    }
    const mark = markBy(event, progress, at);
    ensureCurrent(isCurrent);
    await store.upsert('session_step', mark);
    // The mark is kept even if the task is cancelled before the session is updated.
    const marked = await readWorkoutProgress(store, ownerId, sessionId);
    const order = playableOrder(workoutOf(session).steps, stepOrder);
    const moves = event.kind === 'set-step' ? {} : advanced(session, order, at);
    return save(store, marked, { ...moves, completedUnits: marked.completedStepIndexes.length });
  }

  return withWorkoutProgress(store, ownerId, sessionId, transition, isCurrent);
}
