import { describe, expect, test } from 'vitest';
import { stores } from '@/testing/stores';
import { getRangeScores } from './day-scores';
import { addDays, DEFAULT_TIMEZONE, dateKeyOf, rangeDays } from './days';
import {
  DEMO_GROUP_ID,
  DEMO_MEMBERS,
  DEMO_OWNER_ID,
  DEMO_PROFILE,
  DEMO_TODAY_WORKOUT_ID,
} from './demo';
import { isSeeded, seedDemo } from './demo-seed';
import { SETTINGS_KEY } from './keys';
import { saveProfile } from './profile';

const ownerId = DEMO_OWNER_ID;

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
  test('is written once, replaces earlier seeds and keeps the data of other owners', async () => {
    const store = await emptyStore();
    const inGroup = { groupId: DEMO_GROUP_ID, isDemo: 0 } as const;
    await store.upsert('app_meta', { key: SETTINGS_KEY, value: '{"textScale":2}' });
    await store.upsertMany('meal', [
      { id: 'grace', ownerId: 'grace' },
      { id: 'old', ownerId },
    ]);
    await store.upsert('feed_event', { id: 'grace', actorId: 'grace', ...inGroup });
    await store.upsert('group_member', { id: 'old', userId: 'old', ...inGroup, isDemo: 1 });
    const graces = await Promise.all([
      store.get('meal', 'grace'),
      store.get('feed_event', 'grace'),
    ]);

    await Promise.all([
      seedDemo(store),
      saveProfile(store, { ownerId: 'grace' }, DEFAULT_TIMEZONE),
      seedDemo(store),
    ]);
    const [breakfast] = await store.all('meal', { where: { ownerId } });
    await seedDemo(store);

    expect(await isSeeded(store)).toBe(true);
    expect(await store.get('meal', breakfast?.id ?? '')).toEqual(breakfast);
    expect(await store.get('app_meta', SETTINGS_KEY)).toMatchObject({ value: '{"textScale":2}' });
    expect([await store.get('meal', 'grace'), await store.get('feed_event', 'grace')]).toEqual(
      graces,
    );
    const counts = await Promise.all(
      Object.keys(ROWS).map(async (table) => {
        const rows = await store.all(table as keyof typeof ROWS);
        return [table, rows.filter((row) => !JSON.stringify(row).includes('grace')).length];
      }),
    );
    expect(Object.fromEntries(counts)).toEqual(ROWS);
  });

  test('has two weeks with rest days, half workouts and missed habits', async () => {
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
      profile: null,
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
