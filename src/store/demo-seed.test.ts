import { describe, expect, test, vi } from 'vitest';
import { stores } from '@/testing/stores';
import { getRangeScores } from './day-scores';
import { addDays, dateKeyOf, rangeDays } from './days';
import { DEMO_MEMBERS, DEMO_OWNER_ID, DEMO_PROFILE, DEMO_TODAY_WORKOUT_ID } from './demo';
import { isSeeded, seedDemo } from './demo-seed';
import { SETTINGS_KEY } from './keys';

const ROWS = {
  group_info: 1,
  group_member: 8,
  profile: 1,
  goal_version: 4,
  meal: 3,
  meal_item: 3,
  beverage_entry: 5,
  supplement: 2,
  sleep_entry: 6,
  lab_document: 1,
  lab_result: 6,
  feed_event: 4,
  share_grant: 4,
  day_plan: 14,
  workout_session: 12,
  habit_log: 24,
} as const;

describe.each(stores)('the demo world in the $backend store', ({ emptyStore }) => {
  test('is written once, in place of everything but the settings', async () => {
    const store = await emptyStore();
    const settings = { key: SETTINGS_KEY, value: '{"textScale":2}', updatedAt: 'then' };
    await store.upsertMany('app_meta', [settings, { key: 'other', value: 'x' }]);
    await store.upsert('meal', { id: 'old', ownerId: 'grace' });

    const clearAll = vi.spyOn(store, 'clearAll');
    await Promise.all([seedDemo(store), seedDemo(store)]);
    await seedDemo(store);

    expect(clearAll).toHaveBeenCalledTimes(1);
    expect(await isSeeded(store)).toBe(true);
    expect(await store.get('app_meta', SETTINGS_KEY)).toEqual(settings);
    expect(await store.get('app_meta', 'other')).toBeNull();
    const counts = await Promise.all(
      Object.keys(ROWS).map(async (table) => [
        table,
        (await store.all(table as keyof typeof ROWS)).length,
      ]),
    );
    expect(Object.fromEntries(counts)).toEqual(ROWS);
  });

  test('a seed that fails leaves no mark, and the next one begins anew', async () => {
    const store = await emptyStore();
    vi.spyOn(store, 'clearAll').mockRejectedValueOnce(new Error('disk full'));
    await expect(seedDemo(store)).rejects.toThrow('disk full');
    expect(await isSeeded(store)).toBe(false);
    await seedDemo(store);
    expect(await isSeeded(store)).toBe(true);
  });

  test('its two weeks hold rest days, half workouts and one missed habit', async () => {
    const store = await emptyStore();
    await seedDemo(store);
    const sessions = await store.all('workout_session');
    const units = Map.groupBy(sessions, ({ completedUnits }) => completedUnits);
    expect([...units].map(([done, { length }]) => [done, length]).sort()).toEqual([
      [0, 2],
      [2, 2],
      [4, 8],
    ]);
    expect(await store.all('habit_log', { where: { done: false } })).toHaveLength(2);

    const today = dateKeyOf(new Date());
    const days = rangeDays(addDays(today, -14), addDays(today, -1));
    const options = {
      stepsTarget: 1,
      workoutId: null,
      timeZone: 'Asia/Jerusalem',
      now: new Date(),
    };
    const scores = await getRangeScores(store, DEMO_OWNER_ID, days, options);
    expect(scores.filter(({ state }) => state === 'rest')).toHaveLength(2);
  });
});

test('the demo owner is one of the members, and has a workout today', () => {
  const owner = DEMO_MEMBERS.find(({ userId }) => userId === DEMO_OWNER_ID);
  expect(owner?.displayName).toBe(DEMO_PROFILE.displayName);
  expect(DEMO_TODAY_WORKOUT_ID).toBe('taichi-open-close');
});
