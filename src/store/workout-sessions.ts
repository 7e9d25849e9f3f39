import { getExercise } from '@/catalogue';
import type { DateKey } from './days';
import { DEMO_GROUP_ID } from './demo';
import { newId } from './new-id';
import { enqueueOperation } from './operations';
import { getProfile } from './profile';
import { playableOrder } from './step-order';
import type { FeedEventRow } from './tables/groups';
import type { WorkoutSessionRow } from './tables/workouts';
import type { LockedStore, Store } from './types';
import { OPEN_SESSION_STATES } from './workout-progress';

export async function startSession(
  store: LockedStore,
  input: {
    ownerId: string;
    workoutId: string;
    date: DateKey;
    planned: boolean;
    stepOrder?: readonly number[];
  },
): Promise<WorkoutSessionRow> {
  const { ownerId, workoutId, date, planned } = input;
  const workout = getExercise(workoutId);
  if (!workout) throw new Error('אימון לא נמצא');
  const order = playableOrder(workout.steps, input.stepOrder);
  const now = new Date().toISOString();
  const session: WorkoutSessionRow = {
    id: newId('sess'),
    ownerId,
    workoutId,
    date,
    state: 'active',
    startedAt: now,
    endedAt: null,
    accumulatedMs: 0,
    lastResumedAt: now,
    currentStepIndex: order[0] ?? 0,
    plannedUnits: order.length,
    completedUnits: 0,
    confirmed: 0,
    planned: planned ? 1 : 0,
    difficulty: null,
    discomfortNote: null,
    sharedToFeed: 0,
    revision: 1,
    createdAt: now,
  };
  await store.upsert('workout_session', session);
  return session;
}

/** Saves the session with the next revision. */
export async function updateSession(
  store: LockedStore,
  session: WorkoutSessionRow,
): Promise<WorkoutSessionRow> {
  const updated = { ...session, revision: session.revision + 1 };
  await store.upsert('workout_session', updated);
  return updated;
}

export async function finishSession(
  store: LockedStore,
  input: {
    ownerId: string;
    sessionId: string;
    completedUnits: number;
    difficulty: string | null;
    discomfortNote: string | null;
    shareToFeed?: boolean;
    timezone: string;
  },
): Promise<void> {
  const { ownerId, sessionId, difficulty, discomfortNote, shareToFeed = false, timezone } = input;
  const session = await store.get('workout_session', sessionId);
  if (session?.ownerId !== ownerId) throw new Error('אימון לא נמצא');
  if (session.state === 'completed' && session.confirmed === 1) return;

  const completedUnits = Math.min(Math.max(input.completedUnits, 0), session.plannedUnits);
  const endedAt = new Date().toISOString();
  const finished: WorkoutSessionRow = {
    ...session,
    state: 'completed',
    endedAt,
    completedUnits,
    confirmed: 1,
    difficulty,
    discomfortNote,
    sharedToFeed: shareToFeed ? 1 : 0,
    revision: session.revision + 1,
  };
  await store.change([
    { into: 'workout_session', rows: [finished] },
    { into: 'feed_event', rows: shareToFeed ? [await workoutEvent(store, finished, endedAt)] : [] },
    await enqueueOperation(store, {
      id: `op_finish_${sessionId}`,
      ownerId,
      kind: 'workout.finish',
      payload: { sessionId, completedUnits, difficulty },
      baseRevision: session.revision,
      timezone,
    }),
  ]);
}

async function workoutEvent(
  store: Store,
  { ownerId, workoutId, completedUnits, plannedUnits }: WorkoutSessionRow,
  at: string,
): Promise<FeedEventRow> {
  const profile = await getProfile(store, ownerId);
  return {
    id: newId('feed'),
    groupId: DEMO_GROUP_ID,
    actorId: ownerId,
    actorName: profile?.displayName || 'אני',
    actorAvatar: profile?.avatarUri ?? null,
    kind: 'workout',
    title: `סיימת ${getExercise(workoutId)?.name ?? 'אימון'}`,
    body: `${completedUnits} מתוך ${plannedUnits} שלבים`,
    photoUri: null,
    at,
    kudosCount: 0,
    kudosByMe: 0,
    isDemo: 0,
  };
}

export async function getActiveSession(
  store: Store,
  ownerId: string,
): Promise<WorkoutSessionRow | null> {
  const [latest] = await store.all('workout_session', {
    where: { ownerId, state: OPEN_SESSION_STATES },
    orderBy: { column: 'createdAt', direction: 'desc' },
    limit: 1,
  });
  return latest ?? null;
}
