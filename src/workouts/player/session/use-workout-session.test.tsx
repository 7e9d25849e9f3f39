// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { MemoryStore } from '@/store/memory-store';
import { OwnerDeletedError } from '@/store/owner-lock';
import { TestApp } from '@/testing/app';
import { setFocused } from '@/testing/router';
import type { TestStore } from '@/testing/stores';
import { restoreWorkout } from './keep-workout';
import { useWorkoutSession } from './use-workout-session';

const ownerId = 'owner-1';
const workoutId = 'chair-core';
const ANSWERS = { difficulty: 'right', discomfortNote: '  ', isShared: true } as const;

/** How far somebody has put the phone's clock forward, in ms. */
const clock = vi.hoisted(() => ({ changed: 0 }));
vi.mock('@/platform/monotonic-time', () => ({ monotonicTime: () => Date.now() - clock.changed }));

let store: TestStore;
beforeEach(() => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-03-10T18:00:00Z') });
  store = new MemoryStore();
  clock.changed = 0;
});
afterEach(() => {
  onStepDone.mockClear();
  setFocused(true);
  window.pretendPhone?.application.open();
  vi.useRealTimers();
});

const after = (seconds: number) => vi.setSystemTime(Date.now() + seconds * 1000);

/** Opens the workout where it was left. */
async function open() {
  const found = await restoreWorkout(store, ownerId, workoutId);
  const { result, rerender, unmount } = renderHook(
    () => useWorkoutSession({ workoutId, order: [2, 0, 1], found }),
    { wrapper: ({ children }) => <TestApp app={{ store }}>{children}</TestApp> },
  );
  return {
    unmount,
    now: () => result.current,
    told: () => {
      const { progress, hasFailed } = result.current;
      const { state, currentStepIndex, accumulatedMs } = progress?.session ?? {};
      return { state, step: currentStepIndex, ms: accumulatedMs, hasFailed };
    },
    /** Presses one thing after another, without waiting in between. */
    press: (...presses: ((session: typeof result.current) => unknown)[]) =>
      act(async () => {
        for (const press of presses) press(result.current);
      }),
    look: (inFront: boolean) =>
      act(async () => {
        setFocused(inFront);
        rerender();
      }),
  };
}

type Session = ReturnType<typeof useWorkoutSession>;
const begin = (session: Session) => session.begin();
const pause = (session: Session) => session.pause();
const resume = (session: Session) => session.send({ kind: 'resume' });
const finish = (session: Session) => session.finish(ANSWERS);
const onStepDone = vi.fn();
const complete = ({ send, progress }: Session) =>
  send({ kind: 'complete', stepIndex: progress?.session.currentStepIndex ?? 0 }, onStepDone);
const skip = ({ send, progress }: Session) =>
  send({ kind: 'skip', stepIndex: progress?.session.currentStepIndex ?? 0 });

test('a workout is played in its order, closed in the middle, and finished', async () => {
  const first = await open();
  await first.press(begin, begin);
  expect(await store.count('workout_session', { ownerId })).toBe(1);
  await first.press(complete, complete);
  expect(onStepDone).toHaveBeenCalledOnce();
  expect(first.told()).toMatchObject({ state: 'active', step: 0 });
  after(20);
  first.unmount();
  after(600);

  const second = await open();
  expect(second.told()).toMatchObject({ state: 'paused', step: 0, ms: 20_000 });
  await second.press(resume);
  await second.press(skip);
  await second.press(skip);
  expect(second.told()).toMatchObject({ state: 'awaiting-summary' });

  vi.spyOn(store, 'change').mockRejectedValueOnce(new Error('disk full'));
  await second.press(finish);
  expect(second.now().finishFailure?.message).toBe('disk full');
  await second.press(finish);
  expect(second.told()).toMatchObject({ state: 'completed', hasFailed: false });
  expect(await store.all('workout_session')).toMatchObject([
    { completedUnits: 1, difficulty: 'right', discomfortNote: null, sharedToFeed: 1 },
  ]);
});

test.each([60, -60])('a clock put forward by %i minutes changes no running workout', async (by) => {
  const { press, told, unmount } = await open();
  await press(begin);
  after(10);
  clock.changed += by * 60_000;
  after(by * 60 + 10);
  await press(complete);
  after(5);
  await press(pause);
  expect(told()).toMatchObject({ state: 'paused', ms: 25_000 });
  unmount();
});

test('a pause comes after the step that is still being kept', async () => {
  const { press, told } = await open();
  await press(begin);
  await press(complete, pause);
  expect(told()).toEqual({ state: 'paused', step: 0, ms: 0, hasFailed: false });
});

test('whoever looks away finds the workout paused from that moment on', async () => {
  const { press, look, told } = await open();
  await press(begin);
  after(10);
  await look(false);
  after(300);
  await look(true);
  expect(told()).toMatchObject({ state: 'paused', ms: 10_000 });

  await press(resume);
  after(5);
  await act(async () => window.pretendPhone?.application.leave());
  after(300);
  await act(async () => window.pretendPhone?.application.open());
  expect(told()).toMatchObject({ state: 'paused', ms: 15_000 });
});

test.each([
  { left: 'its screen', leave: ({ unmount }: Awaited<ReturnType<typeof open>>) => unmount() },
  { left: 'the application', leave: () => window.pretendPhone?.application.leave() },
])('a workout waits at its start for who left $left while it began', async ({ leave }) => {
  const opened = await open();
  await opened.press(
    begin,
    () => leave(opened),
    () => after(60),
  );
  expect((await open()).told()).toMatchObject({ state: 'paused', step: 2, ms: 0 });
});

test.each([
  { minutes: 1, found: { state: 'active', ms: 0 } },
  { minutes: 14 * 60, found: { state: 'paused', ms: 20_000 } },
])('a workout that was cut off $minutes minutes ago is $found.state', async (row) => {
  const { press } = await open();
  await press(begin);
  after(20);
  await press(complete);
  after(row.minutes * 60);
  expect((await open()).told()).toMatchObject({ step: 0, ...row.found });
});

test('what another screen did meanwhile is seen on coming back', async () => {
  const { press, look, told } = await open();
  await press(begin);
  await look(false);
  const other = await open();
  await other.press((session) => session.send({ kind: 'summary' }));
  await look(true);
  expect(told()).toMatchObject({ state: 'awaiting-summary' });
});

test('a change that could not be kept is told, and can be tried again', async () => {
  const { press, told } = await open();
  await press(begin);
  vi.spyOn(store, 'upsert').mockRejectedValueOnce(new OwnerDeletedError('gone'));
  await press(complete);
  expect(told()).toMatchObject({ step: 2, hasFailed: true });
  expect(onStepDone).not.toHaveBeenCalled();
  await press(complete);
  expect(told()).toMatchObject({ step: 0, hasFailed: false });
});

test.each([
  { of: 'another workout', session: { workoutId: 'band-press', state: 'paused' } },
  { of: 'a finished one', session: { workoutId, state: 'completed' } },
])('the session of $of is not gone on with', async ({ session }) => {
  await store.upsert('workout_session', { id: 's', ownerId, currentStepIndex: 0, ...session });
  expect(await restoreWorkout(store, ownerId, workoutId)).toBeNull();
  await expect(restoreWorkout(store, ownerId, workoutId, 's')).rejects.toThrow('unavailable');
});
