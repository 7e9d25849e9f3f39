import { expect, test, vi } from 'vitest';
import { NOTHING_SHARED } from '@/api/sharing-schemas';
import { DEFAULT_TIMEZONE } from '@/store/days';
import type { MealWithItems } from '@/store/meals';
import { emptyStore } from '@/testing/stores';
import {
  defaultNewGroupVisibility,
  groupSharingSummary,
  sharedMealNutrition,
  sharedOn,
} from './sharing-summary';

const { getScreenTimeDay } = vi.hoisted(() => ({ getScreenTimeDay: vi.fn() }));
vi.mock('@/screen-time/screen-time-day', () => ({ getScreenTimeDay }));
const ownerId = 'dana';
const date = '2026-03-04';
const zone = DEFAULT_TIMEZONE;

test.each([
  { meals: [[100, 250], []], kcal: 350, whole: false },
  { meals: [[1000, 234.5]], kcal: 1235, whole: true },
  { meals: [[0]], kcal: 0, whole: true },
  { meals: [[100, null], [-5]], kcal: 100, whole: false },
  { meals: [[null]], kcal: null, whole: null },
  { meals: [], kcal: null, whole: null },
])('shares $kcal kcal for meals of $meals', ({ meals, kcal, whole }) => {
  const eaten = meals.map((items) => ({ items: items.map((kcal) => ({ kcal })) }));
  expect(sharedMealNutrition(eaten as MealWithItems[])).toEqual({
    mealCaloriesToday: kcal,
    mealCaloriesCompleteToday: whole,
  });
});

test.each([
  { totalMinutes: 0, shares: 0 },
  { totalMinutes: 1500.4, shares: 1500 },
  { totalMinutes: 1500.6, shares: null },
  { totalMinutes: -1, shares: null },
  { totalMinutes: null, shares: null },
])(
  'shares $shares for a screen time of $totalMinutes minutes',
  async ({ totalMinutes, shares }) => {
    getScreenTimeDay.mockResolvedValueOnce({ totalMinutes });
    const store = await emptyStore();
    const visibility = { ...NOTHING_SHARED, screenTime: true };
    const summary = await groupSharingSummary(store, ownerId, date, zone, visibility);
    expect(summary.screenTimeMinutesToday).toBe(shares);
  },
);

test.each([
  { updatedAt: '2026-03-03T22:00:00Z', day: '2026-03-04' },
  { updatedAt: '2026-03-03T21:59:59Z', day: '2026-03-03' },
  { updatedAt: null, day: null },
  { updatedAt: 'yesterday', day: null },
])('an update at $updatedAt is from the day $day', ({ updatedAt, day }) => {
  expect(sharedOn(updatedAt, zone)).toBe(day);
});

test('counts only confirmed entries, and does not read hidden ones', async () => {
  vi.useFakeTimers({ now: new Date(`${date}T18:00:00Z`), toFake: ['Date'] });
  const store = await emptyStore();
  getScreenTimeDay.mockRejectedValue(new Error('refused'));
  const meal = { ownerId, date, at: `${date}T08:00:00Z` };
  await store.upsertMany('meal', [
    { ...meal, id: 'eaten', status: 'confirmed' },
    { ...meal, id: 'draft', status: 'draft' },
    { ...meal, id: 'gone', status: 'confirmed', deletedAt: meal.at },
  ]);
  await store.upsertMany('meal_item', [
    { id: 'bread', mealId: 'eaten', kcal: 120 },
    { id: 'cake', mealId: 'draft', kcal: 900 },
  ]);
  await store.upsertMany('lab_result', [
    { id: 'old', ownerId, sampledAt: '2019-01-01', reviewStatus: 'confirmed' },
    { id: 'new', ownerId, sampledAt: date, reviewStatus: 'draft' },
  ]);
  const all = defaultNewGroupVisibility();
  expect(await groupSharingSummary(store, ownerId, date, zone, all)).toMatchObject({
    smokingToday: 0,
    mealsToday: 1,
    mealCaloriesToday: 120,
    mealCaloriesCompleteToday: true,
    stepsToday: null,
    labsCount: 1,
    screenTimeMinutesToday: null,
  });

  const reads = [vi.spyOn(store, 'all'), vi.spyOn(store, 'get'), vi.spyOn(store, 'count')];
  const hidden = await groupSharingSummary(store, ownerId, date, zone, NOTHING_SHARED);
  expect(new Set(Object.values(hidden))).toEqual(new Set([null]));
  for (const read of reads) expect(read).not.toHaveBeenCalled();
});
