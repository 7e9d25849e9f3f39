// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { AppContextValue } from '@/screen/use-app';
import { MemoryStore } from '@/store/memory-store';
import { OwnerDeletedError } from '@/store/owner-lock';
import { TestApp } from '@/testing/app';
import { setFocused } from '@/testing/router';
import type { TestStore } from '@/testing/stores';
import { useWorkoutSession } from './use-workout-session';
import { restoreWorkout } from './workout-persistence';

const ownerId = 'owner-1';
const workoutId = 'chair-core';
const ANSWERS = { difficulty: 'right', discomfortNote: '  ', isShared: true } as const;

let store: TestStore;
beforeEach(() => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-03-10T18:00:00Z') });
  store = new MemoryStore();
});
afterEach(() => setFocused(true));

const passSeconds = (seconds: number) => vi.setSystemTime(Date.now() + seconds * 1000);

/** Opens the player, which restores the workout's session. */
async function openPlayer(app: Partial<AppContextValue> = {}) {
  const restored = await restoreWorkout(store, ownerId, workoutId);
  const { result, rerender, unmount } = renderHook(
    () => useWorkoutSession({ workoutId, order: [2, 0, 1], restored }),
    { wrapper: ({ children }) => <TestApp app={{ store, ...app }}>{children}</TestApp> },
  );
  return {
    unmount,
    current: () => result.current,
    state: () => {
      const { progress, hasFailed } = result.current;
      const { state, currentStepIndex, accumulatedMs } = progress?.session ?? {};
      return { state, step: currentStepIndex, ms: accumulatedMs, hasFailed };
    },
    /** Performs the actions without waiting for one before starting the next. */
    perform: (...actions: ((session: typeof result.current) => unknown)[]) =>
      act(async () => {
        for (const action of actions) action(result.current);
      }),
    focus: (isFocused: boolean) =>
      act(async () => {
        setFocused(isFocused);
        rerender();
      }),
  };
}

type Session = ReturnType<typeof useWorkoutSession>;
const begin = (session: Session) => session.beginWorkout();
const pause = (session: Session) => session.pauseWorkout();
const resume = (session: Session) => session.resumeWorkout();
const finish = (session: Session) => session.finishWorkout(ANSWERS);
const onStepDone = vi.fn();
const currentStep = ({ progress }: Session) => progress?.session.currentStepIndex ?? 0;
const complete = (session: Session) =>
  session.runTransition({ kind: 'complete', stepIndex: currentStep(session) }, onStepDone);
const skip = (session: Session) =>
  session.runTransition({ kind: 'skip', stepIndex: currentStep(session) });

test('plays the steps in order, pauses on closing, and resumes up to the summary', async () => {
  const first = await openPlayer();
  await first.perform(begin, begin);
  expect(await store.count('workout_session', { ownerId })).toBe(1);
  await first.perform(complete, complete);
  expect(onStepDone).toHaveBeenCalledOnce();
  expect(first.state()).toMatchObject({ state: 'active', step: 0 });
  passSeconds(20);
  first.unmount();
  passSeconds(600);

  const second = await openPlayer();
  expect(second.state()).toMatchObject({ state: 'paused', step: 0, ms: 20_000 });
  await second.perform(resume);
  await second.perform(skip);
  await second.perform(skip);
  expect(second.state()).toMatchObject({ state: 'awaiting-summary' });

  vi.spyOn(store, 'change').mockRejectedValueOnce(new Error('disk full'));
  await second.perform(finish);
  expect(second.current().finishFailure?.message).toBe('disk full');
  await second.perform(finish);
  expect(second.state()).toMatchObject({ state: 'completed', hasFailed: false });
  expect(await store.all('workout_session')).toMatchObject([
    { completedUnits: 1, difficulty: 'right', discomfortNote: null, sharedToFeed: 1 },
  ]);
});

test.each([
  { did: 'only opened', steps: 0, counts: { date: '2026-03-11', planned: 0 } },
  { did: 'begun', steps: 1, counts: { date: '2026-03-10', planned: 1 } },
])('a workout that was $did the day before counts for $counts.date', async ({ steps, counts }) => {
  const first = await openPlayer({ plannedWorkoutId: workoutId });
  await first.perform(begin);
  if (steps > 0) await first.perform(complete);
  first.unmount();
  passSeconds(86_400);

  const second = await openPlayer({ plannedWorkoutId: 'band-press' });
  await second.perform(resume);
  expect(await store.all('workout_session')).toMatchObject([{ state: 'active', ...counts }]);
});

test('pauses after a step that is still being stored', async () => {
  const { perform, state } = await openPlayer();
  await perform(begin);
  await perform(complete, pause);
  expect(state()).toEqual({ state: 'paused', step: 0, ms: 0, hasFailed: false });
});

test('pauses when the screen loses focus or the application goes to the background', async () => {
  const { perform, focus, state } = await openPlayer();
  await perform(begin);
  passSeconds(10);
  await focus(false);
  passSeconds(300);
  await focus(true);
  expect(state()).toMatchObject({ state: 'paused', ms: 10_000 });

  await perform(resume);
  passSeconds(5);
  await act(async () => window.pretendPhone?.application.leave());
  passSeconds(300);
  await act(async () => window.pretendPhone?.application.open());
  expect(state()).toMatchObject({ state: 'paused', ms: 15_000 });
});

test.each([
  {
    what: 'the screen',
    leave: ({ unmount }: Awaited<ReturnType<typeof openPlayer>>) => unmount(),
  },
  { what: 'the application', leave: () => window.pretendPhone?.application.leave() },
])('pauses at 0 when $what is left while the session is being stored', async ({ leave }) => {
  const player = await openPlayer();
  await player.perform(
    begin,
    () => leave(player),
    () => passSeconds(60),
  );
  expect((await openPlayer()).state()).toMatchObject({ state: 'paused', step: 2, ms: 0 });
});

test('goes on after the application was killed, and counts the time in between', async () => {
  const { perform } = await openPlayer();
  await perform(begin);
  await perform(complete);
  passSeconds(600);
  const next = await openPlayer();
  expect(next.state()).toMatchObject({ state: 'active', step: 0 });
  await next.perform(pause);
  expect(next.state()).toMatchObject({ state: 'paused', ms: 600_000 });
});

test('reads the session again on focus, since another screen may have changed it', async () => {
  const { perform, focus, state } = await openPlayer();
  await perform(begin);
  await focus(false);
  const other = await openPlayer();
  await other.perform((session) => session.runTransition({ kind: 'summary' }));
  await focus(true);
  expect(state()).toMatchObject({ state: 'awaiting-summary' });
});

test('keeps the step when saving fails, and can be tried again', async () => {
  const { perform, state } = await openPlayer();
  await perform(begin);
  vi.spyOn(store, 'upsert').mockRejectedValueOnce(new OwnerDeletedError('gone'));
  await perform(complete);
  expect(state()).toMatchObject({ step: 2, hasFailed: true });
  expect(onStepDone).not.toHaveBeenCalled();
  await perform(complete);
  expect(state()).toMatchObject({ step: 0, hasFailed: false });
});

test.each([
  { next: 'another action', isAutomatic: false, isTold: false },
  // Repeated twice a second.
  { next: 'an automatic one', isAutomatic: true, isTold: true },
])('a failure is told while $next is being saved: $isTold', async ({ isAutomatic, isTold }) => {
  const { perform, state } = await openPlayer();
  await perform(begin);
  const saving = vi.spyOn(store, 'upsert').mockRejectedValueOnce(new Error('disk full'));
  await perform(complete);
  expect(state().hasFailed).toBe(true);

  const slowly = Promise.withResolvers<void>();
  saving.mockReturnValueOnce(slowly.promise);
  const step = { kind: 'complete', stepIndex: 2 } as const;
  await perform((session) => session.runTransition(step, undefined, isAutomatic));
  expect(state()).toMatchObject({ step: 2, hasFailed: isTold });
  await act(async () => slowly.resolve());
  expect(state()).toMatchObject({ step: 0, hasFailed: false });
});

test.each([
  { of: 'another workout', session: { workoutId: 'band-press', state: 'paused' } },
  { of: 'a finished workout', session: { workoutId, state: 'completed' } },
])('does not restore the session of $of', async ({ session }) => {
  await store.upsert('workout_session', { id: 's', ownerId, currentStepIndex: 0, ...session });
  expect(await restoreWorkout(store, ownerId, workoutId)).toBeNull();
  await expect(restoreWorkout(store, ownerId, workoutId, 's')).rejects.toThrow('unavailable');
});
