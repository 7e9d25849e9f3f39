import { describe, expect, test } from 'vitest';
import { EXERCISES } from '@/catalogue';
import { stores, type TestStore } from '@/testing/stores';
import { withWorkoutOwnerLock } from './owner-lock';
import type { SessionStepRow, WorkoutSessionRow } from './tables/workouts';
import { readWorkoutProgress, WorkoutProgressCancelled } from './workout-progress';
import { startSession } from './workout-sessions';
import { transitionWorkoutProgress, type WorkoutProgressEvent } from './workout-transitions';

const ownerId = 'dana';
const workoutId = EXERCISES[0]?.id ?? '';
const stepCount = EXERCISES[0]?.steps.length ?? 0;
const order = [0, 1, 2];

async function playing(store: TestStore, change: Partial<WorkoutSessionRow> = {}) {
  const date = '2026-03-01';
  const started = await withWorkoutOwnerLock(store, ownerId, (store) =>
    startSession(store, { ownerId, workoutId, date, planned: true }),
  );
  const session = { ...started, ...change };
  await store.upsert('workout_session', session);
  const send = (event: WorkoutProgressEvent, isCurrent?: () => boolean) =>
    transitionWorkoutProgress(store, ownerId, session.id, event, isCurrent, order);
  return { session, send, read: () => readWorkoutProgress(store, ownerId, session.id) };
}

const mark = (session: WorkoutSessionRow, id: string, change: Partial<SessionStepRow>) => ({
  id,
  sessionId: session.id,
  exerciseId: workoutId,
  stepIndex: 0,
  completed: 1 as const,
  skipped: 0 as const,
  at: '2026-03-01T08:00:00.000Z',
  ...change,
});

describe.each(stores)('a workout in the $backend store', ({ emptyStore }) => {
  test('counts the time between resuming and pausing', async () => {
    const start = Date.parse('2026-03-01T08:00:00.000Z');
    const { send } = await playing(await emptyStore(), {
      lastResumedAt: new Date(start).toISOString(),
      accumulatedMs: 1000,
    });

    const paused = await send({ kind: 'pause', at: start + 90_000 });
    expect(paused.session).toMatchObject({ state: 'paused', accumulatedMs: 91_000, revision: 2 });
    expect(await send({ kind: 'pause', at: start + 95_000 })).toEqual(paused);

    const resumed = await send({ kind: 'resume', at: start + 100_000 });
    expect(resumed.session).toMatchObject({ state: 'active', date: '2026-03-01', planned: 1 });
    // The phone's clock was set back.
    const ended = await send({ kind: 'summary', at: start });
    expect(ended.session).toMatchObject({
      state: 'awaiting-summary',
      accumulatedMs: 91_000,
      lastResumedAt: null,
    });
  });

  test('plays the chosen steps to the summary, and keeps a completed step completed when skipped', async () => {
    const { send, read } = await playing(await emptyStore());

    await send({ kind: 'set-step', stepIndex: 1, completed: true });
    expect((await send({ kind: 'complete', stepIndex: 0 })).session.currentStepIndex).toBe(1);
    expect((await send({ kind: 'skip', stepIndex: 1 })).session.currentStepIndex).toBe(2);
    const last = await send({ kind: 'skip', stepIndex: 2 });

    expect(last).toMatchObject({ completedStepIndexes: [0, 1], skippedStepIndexes: [2] });
    expect(last.session).toMatchObject({ state: 'awaiting-summary', completedUnits: 2 });
    expect(await read()).toEqual(last);

    const cleared = await send({ kind: 'set-step', stepIndex: 2, completed: false });
    expect(cleared.skippedStepIndexes).toEqual([]);
  });

  test.each([
    {
      state: 'active',
      event: { kind: 'complete', stepIndex: 1 },
      says: 'Workout step has changed',
    },
    { state: 'paused', event: { kind: 'skip', stepIndex: 0 }, says: 'Workout step has changed' },
    { state: 'active', event: { kind: 'skip', stepIndex: 99 }, says: 'Invalid workout step' },
    {
      state: 'active',
      event: { kind: 'navigate', position: stepCount },
      says: 'Invalid workout step',
    },
    { state: 'active', event: { kind: 'navigate', position: 0.5 }, says: 'Invalid workout step' },
    {
      state: 'awaiting-summary',
      event: { kind: 'navigate', position: 1 },
      says: 'Invalid workout step',
    },
    { state: 'completed', event: { kind: 'resume' }, says: 'Workout session is already closed' },
  ] as const)('that is $state refuses $event', async ({ state, event, says }) => {
    const { send, read } = await playing(await emptyStore(), { state });
    const before = await read();

    await expect(send(event)).rejects.toThrow(says);
    expect(await read()).toEqual(before);
  });

  test('stays paused when navigating to another step', async () => {
    const { send } = await playing(await emptyStore(), { state: 'paused' });
    const { session } = await send({ kind: 'navigate', position: 2 });
    expect(session).toMatchObject({ state: 'paused', currentStepIndex: 2 });
  });

  test('keeps the mark when cancelled before the session is updated', async () => {
    const { session, send, read } = await playing(await emptyStore());
    let checks = 0;
    const untilMarked = () => ++checks <= 3;

    const left = send({ kind: 'complete', stepIndex: 0 }, untilMarked);

    await expect(left).rejects.toBeInstanceOf(WorkoutProgressCancelled);
    expect(await read()).toMatchObject({ session, completedStepIndexes: [0] });
  });

  test('counts the latest valid mark of each step', async () => {
    const store = await emptyStore();
    const { session, read } = await playing(store, { completedUnits: 4 });
    const later = '2026-03-01T09:00:00.000Z';
    await store.upsertMany('session_step', [
      mark(session, 'both', { skipped: 1 }),
      mark(session, 'no step', { stepIndex: 99 }),
      mark(session, 'another workout', { exerciseId: 'x' }),
    ]);
    expect(await read()).toMatchObject({ completedStepIndexes: [], legacyCompletedUnits: 4 });

    await store.upsertMany('session_step', [
      mark(session, 'new', { at: later }),
      mark(session, 'old', { completed: 0, skipped: 1 }),
    ]);
    expect(await read()).toMatchObject({
      completedStepIndexes: [0],
      skippedStepIndexes: [],
      legacyCompletedUnits: 0,
    });
  });

  test('cannot be read by another owner', async () => {
    const store = await emptyStore();
    const { session } = await playing(store);
    const read = readWorkoutProgress(store, 'someone', session.id);
    await expect(read).rejects.toThrow('Workout session unavailable');
  });
});
