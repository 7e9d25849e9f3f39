import { describe, expect, test } from 'vitest';
import { stores } from '@/testing/stores';
import { clearManualGoal, getActiveGoals, setManualGoal } from './goals';
import { saveProfile } from './profile';

const zone = 'Asia/Jerusalem';
const ownerId = 'ada';

describe.each(stores)('in the $backend store', ({ emptyStore }) => {
  test('an edit keeps omitted fields, and null clears those that can be cleared', async () => {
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
  });

  test('of goals set concurrently the last one is active, the others become history', async () => {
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
