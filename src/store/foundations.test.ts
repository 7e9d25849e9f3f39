import { describe, expect, test } from 'vitest';
import { stores } from '@/testing/stores';
import { clearManualGoal, getActiveGoals, setManualGoal } from './goals';
import { queueing } from './operations';
import { inOwnersTurn } from './owners-turn';
import { saveProfile } from './profile';

const zone = 'Asia/Jerusalem';
const ownerId = 'ada';

describe.each(stores)('in the $backend store', ({ emptyStore }) => {
  test('the same operation is queued once, another one under its id is refused', async () => {
    const store = await emptyStore();
    const queue = (payload: object) =>
      inOwnersTurn(store, ownerId, async (store) => {
        const drink = { id: 'op_1', ownerId, kind: 'beverage.create', timezone: zone };
        await store.change([await queueing(store, { ...drink, payload })]);
      });
    await queue({ id: 'b', volumeMl: 200 });
    const first = await store.get('outbox_operation', 'op_1');

    await queue({ volumeMl: 200, id: 'b' });
    await expect(queue({ id: 'b' })).rejects.toThrow('אותו מפתח פעולה הגיע עם תוכן שונה');
    expect(await store.all('outbox_operation')).toEqual([first]);
  });

  test('a profile keeps what an edit leaves out, and clears what may be cleared', async () => {
    const store = await emptyStore();
    const first = await saveProfile(
      store,
      { ownerId, ageYears: 58, goal: 'habits', flags: ['smoker'] },
      zone,
    );
    expect(first).toMatchObject({
      revision: 1,
      displayName: '',
      equipment: [],
      hideNumbers: 0,
      timezone: zone,
    });
    expect(first.createdAt).toBe(first.updatedAt);

    const second = await saveProfile(
      store,
      { ownerId, displayName: 'עדה', ageYears: null, goal: null },
      'Europe/Paris',
    );
    expect(second).toMatchObject({
      revision: 2,
      displayName: 'עדה',
      ageYears: null,
      goal: 'habits',
      flags: ['smoker'],
      timezone: zone,
      createdAt: first.createdAt,
    });
    expect(await store.get('profile', ownerId)).toEqual(second);
    expect(await store.count('outbox_operation', { ownerId })).toBe(2);
  });

  test('of goals set at the same time the last one holds, and the others are its history', async () => {
    const store = await emptyStore();
    const goal = (domain: string, value: number) => ({ ownerId, domain, value, unit: 'steps' });
    await Promise.all([
      setManualGoal(store, goal('water', 2000)),
      setManualGoal(store, goal('steps', 8000)),
      setManualGoal(store, goal('steps', 9000)),
    ]);
    const active = async () =>
      (await getActiveGoals(store, ownerId)).map(({ value }) => value).sort();
    expect(await active()).toEqual([2000, 9000]);
    expect(await store.all('goal_version')).toHaveLength(3);

    await clearManualGoal(store, { ownerId, domain: 'steps' });
    await clearManualGoal(store, { ownerId, domain: 'sleep' });
    expect(await active()).toEqual([2000]);
  });
});
