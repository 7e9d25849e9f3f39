/*
 * Runs one user's actions against each store backend and checks the operations they leave in the
 * outbox. The single test goes through profile, beverage, meal, activity, workout and sleep,
 * repeating some steps on purpose, and then compares the whole queue at once. Ids returned along
 * the way are used to build the expected operation ids.
 */
import { describe, expect, test } from 'vitest';
import { stores } from '@/testing/stores';
import { addManualActivity } from './activities';
import { addBeverage, removeBeverage } from './beverages';
import { confirmMeal, createMealDraft, deleteMeal } from './meals';
import { pendingOperationCount } from './operations';
import { withWorkoutOwnerLock } from './owner-lock';
import { saveProfile } from './profile';
import { saveSleep } from './sleep-entries';
import type { Store } from './types';
import { finishSession, startSession } from './workout-sessions';

const ownerId = 'dana';
const date = '2026-03-04';
const timezone = 'Europe/Paris';
const container = { kind: 'cup', labelKey: 'cup', volumeMl: 200 };

async function finishedWorkout(store: Store): Promise<string> {
  const workoutId = 'taichi-open-close';
  const summary = { completedUnits: 9, difficulty: 'right', discomfortNote: null, timezone };
  return withWorkoutOwnerLock(store, ownerId, async (store) => {
    const { id } = await startSession(store, { ownerId, workoutId, date, planned: true });
    // The second call must not add an operation: the expected queue has a single `op_finish_`
    // entry for the session.
    for (const _ of ['finished', 'finished again']) {
      await finishSession(store, { ownerId, sessionId: id, ...summary });
    }
    return id;
  });
}

const night = (wokeAt: string) => ({
  ownerId,
  date,
  inBedAt: null,
  estimatedAsleepAt: '2026-03-03T21:00:00.000Z',
  wokeAt,
  awakenings: 1,
  morningFeel: 'good',
  timezone,
});

describe.each(stores)('in the $backend store', ({ emptyStore }) => {
  test('queues each change once, with its kind, payload and base revision', async () => {
    const store = await emptyStore();
    await saveProfile(store, { ownerId, displayName: 'דנה' }, timezone);
    const { id: drink, at } = await addBeverage(store, { ownerId, date, container, timezone });
    await removeBeverage(store, ownerId, drink, timezone);

    const draft = { ownerId, date, slot: 'lunch', photoUri: null } as const;
    const { id: mealId } = await createMealDraft(store, draft);
    const confirmation = { title: 'צהריים', shareMode: 'photo' } as const;
    await confirmMeal(store, { ownerId, mealId, timezone, ...confirmation });
    // The confirmation is already queued under this meal's id, so another title is refused.
    await expect(
      confirmMeal(store, { ownerId, mealId, timezone, ...confirmation, title: 'ערב' }),
    ).rejects.toThrow('אותו מפתח פעולה הגיע עם תוכן שונה');
    // The refused call changed nothing: the title is the first one, and the revision went from 1
    // for the draft to 2 for the one confirmation.
    expect(await store.get('meal', mealId)).toMatchObject({ title: 'צהריים', revision: 2 });
    await deleteMeal(store, ownerId, mealId, timezone);

    const walk = { type: 'walk', startAt: `${date}T08:00:00.000Z`, durationMinutes: 30 };
    await addManualActivity(store, { ownerId, timezone, ...walk });
    const [activity] = await store.all('manual_activity');
    const sessionId = await finishedWorkout(store);
    // Asleep at 21:00 and awake at 04:30 makes 7.5 hours, the 450 minutes expected below.
    await saveSleep(store, night('2026-03-04T04:30:00.000Z'));
    // This waking time lies before the time of falling asleep, so the expected duration is null.
    // The same date is saved again, which gives revision 2 and an operation of its own.
    await saveSleep(store, night('2026-03-03T20:00:00.000Z'));

    const queued = await store.all('outbox_operation');
    const told = queued.map(({ id, kind, payload, baseRevision }) => [
      kind === 'profile.update' ? 'new' : id,
      { kind, payload, baseRevision },
    ]);
    const operation = (kind: string, payload: object, baseRevision: number | null = null) => ({
      kind,
      payload,
      baseRevision,
    });
    const slept = (revision: number, durationMinutes: number | null) =>
      operation('sleep.upsert', { date, durationMinutes, revision });
    // Compared as an object, so the order of the queue does not matter, but a missing or
    // additional operation fails the test.
    expect(Object.fromEntries(told)).toEqual({
      new: operation('profile.update', { revision: 1, displayName: 'דנה' }),
      [`op_${drink}`]: operation('beverage.create', {
        id: drink,
        volumeMl: 200,
        at,
        type: 'water',
      }),
      [`op_del_${drink}`]: operation('beverage.delete', { id: drink }),
      [`op_confirm_${mealId}`]: operation('meal.confirm', { mealId, ...confirmation }, 1),
      [`op_delmeal_${mealId}`]: operation('meal.delete', { mealId }),
      [`op_${activity?.id}`]: operation('activity.create', walk),
      [`op_finish_${sessionId}`]: operation(
        'workout.finish',
        { sessionId, completedUnits: 4, difficulty: 'right' },
        1,
      ),
      [`op_sleep_dana_${date}_1`]: slept(1, 450),
      [`op_sleep_dana_${date}_2`]: slept(2, null),
    });
    // Holds only if all operations belong to this owner and are still in the state "queued".
    expect(await pendingOperationCount(store, ownerId)).toBe(queued.length);
    expect(new Set(queued.map((each) => each.timezone))).toEqual(new Set([timezone]));
    // Only the beverage leaves a tombstone. The deleted meal leaves none, as its row stays in its
    // table.
    expect(await store.all('tombstone')).toMatchObject([{ entityId: drink, revision: 2 }]);
  });
});
