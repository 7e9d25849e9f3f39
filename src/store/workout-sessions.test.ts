import { describe, expect, test } from 'vitest';
import { EXERCISES } from '@/catalogue';
import { stores } from '@/testing/stores';
import { DEMO_GROUP_ID } from './demo';
import { getFeed, toggleKudos } from './feed';
import { withWorkoutOwnerLock } from './owner-lock';
import type { Store } from './types';
import { finishSession, getActiveSession, startSession } from './workout-sessions';

const ownerId = 'dana';
const workout = EXERCISES[0];
const stepCount = workout?.steps.length ?? 0;

const start = (store: Store, stepOrder?: number[], workoutId = workout?.id ?? '') =>
  withWorkoutOwnerLock(store, ownerId, (store) =>
    startSession(store, { ownerId, workoutId, date: '2026-03-01', planned: true, stepOrder }),
  );

const finish = (store: Store, sessionId: string, completedUnits = 1, shareToFeed = false) =>
  withWorkoutOwnerLock(store, ownerId, (store) =>
    finishSession(store, {
      ownerId,
      sessionId,
      completedUnits,
      difficulty: 'right',
      discomfortNote: null,
      shareToFeed,
      timezone: 'Asia/Jerusalem',
    }),
  );

describe.each(stores)('workout sessions in the $backend store', ({ emptyStore }) => {
  test.each([
    { chosen: [2, 1, 2, 99], first: 2, planned: 2 },
    { chosen: [99], first: 0, planned: stepCount },
    { chosen: undefined, first: 0, planned: stepCount },
  ])('a choice of $chosen starts at $first with $planned steps', async (row) => {
    const session = await start(await emptyStore(), row.chosen);
    expect(session).toMatchObject({ currentStepIndex: row.first, plannedUnits: row.planned });
  });

  test('only workouts of the catalogue start', async () => {
    await expect(start(await emptyStore(), [], 'unknown')).rejects.toThrow('אימון לא נמצא');
  });

  test.each([
    { counted: 12, stored: 2 },
    { counted: -1, stored: 0 },
  ])('$counted finished steps of 2 are stored as $stored', async ({ counted, stored }) => {
    const store = await emptyStore();
    const { id } = await start(store, [0, 1]);
    await finish(store, id, counted);
    expect(await store.get('workout_session', id)).toMatchObject({
      state: 'completed',
      completedUnits: stored,
      confirmed: 1,
      revision: 2,
    });
  });

  test('finishing twice stores and shares the workout once', async () => {
    const store = await emptyStore();
    await store.upsert('profile', { ownerId, displayName: 'דנה' });
    const { id } = await start(store, [0, 1]);
    await finish(store, id, 1, true);
    await finish(store, id, 2, true);
    const finished = { completedUnits: 1, sharedToFeed: 1 };
    expect(await store.get('workout_session', id)).toMatchObject(finished);
    const [event, ...more] = await getFeed(store, DEMO_GROUP_ID);
    expect(more).toEqual([]);
    expect(event).toMatchObject({ actorName: 'דנה', body: '1 מתוך 2 שלבים', kudosCount: 0 });

    for (const kudos of [
      { kudosByMe: 1, kudosCount: 1 },
      { kudosByMe: 0, kudosCount: 0 },
    ]) {
      await toggleKudos(store, event?.id ?? '');
      expect(await getFeed(store, DEMO_GROUP_ID)).toMatchObject([kudos]);
    }
  });

  test('the latest open session is the active one', async () => {
    const store = await emptyStore();
    expect(await getActiveSession(store, ownerId)).toBeNull();
    for (const [hour, state] of ['paused', 'awaiting-summary', 'completed'].entries()) {
      const createdAt = `2026-03-01T0${hour}:00:00.000Z`;
      await store.upsert('workout_session', { id: state, ownerId, state, createdAt });
    }
    expect(await getActiveSession(store, ownerId)).toMatchObject({ id: 'awaiting-summary' });
  });
});
