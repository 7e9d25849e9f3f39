import { describe, expect, test } from 'vitest';
import { stores } from '@/testing/stores';
import {
  addBeverage,
  type BeverageEntry,
  correctVolume,
  createQuickAdd,
  getBeverages,
  removeBeverage,
} from './beverages';
import {
  asContainerCount,
  dedupeBeverages,
  getHydration,
  hydrationProgress,
  summarizeHydration,
} from './hydration';
import type { MealItemRow, MealRow } from './tables/meals';

const ownerId = 'dana';
const timezone = 'Asia/Jerusalem';
const date = '2026-03-01';
const cup = { kind: 'cup', labelKey: 'hydration.container.cup', volumeMl: 200 };

function drink(id: string, change: Partial<BeverageEntry> = {}): BeverageEntry {
  const at = new Date('2026-03-01T08:00:00.000Z');
  return { ...createQuickAdd({ idFactory: () => id, ownerId, at, container: cup }), ...change };
}

describe('entries for one drink', () => {
  const later = '2026-03-01T09:00:00.000Z';
  test.each([
    { keeps: 'a', of: [{}, { source: 'import', revision: 3 }] },
    { keeps: 'b', of: [{ revision: 1 }, { revision: 2 }] },
    { keeps: 'b', of: [{ at: later }, {}] },
    { keeps: 'b', of: [{ deletedAt: later, revision: 9 }, {}] },
  ])('linked entries $of count once, as $keeps', ({ keeps, of: [first, second] }) => {
    const linkedMealItemId = 'soup';
    const { kept } = dedupeBeverages([
      drink('a', { linkedMealItemId, ...first }),
      drink('b', { linkedMealItemId, ...second }),
    ]);
    expect(kept.map(({ id }) => id)).toEqual([keeps]);
  });
});

test('a day adds up by type, in whole millilitres', () => {
  const summary = summarizeHydration(
    [
      drink('a', { volumeMl: 199.5 }),
      drink('b', { volumeMl: 150, beverageType: 'coffee', linkedMealItemId: 'x' }),
      drink('c', { volumeMl: 150, beverageType: 'coffee', linkedMealItemId: 'x' }),
      drink('d', { volumeMl: -20 }),
    ],
    { estimatedFoodWaterMl: 99.6 },
  );
  expect(summary).toMatchObject({
    beveragesMl: 350,
    plainWaterMl: 200,
    otherBeveragesMl: 150,
    estimatedFoodWaterMl: 100,
    totalWaterAllSourcesMl: 450,
    entryCount: 3,
    duplicatesSkipped: 1,
    byType: { water: 200, coffee: 150, tea: 0 },
  });
});

test.each([
  { drunk: 2500, goal: 2000, gives: { ratio: 1, percent: 100, remainingMl: 0 } },
  { drunk: 500, goal: 2000, gives: { ratio: 0.25, percent: 25, remainingMl: 1500 } },
  { drunk: 500, goal: 0, gives: { ratio: null, percent: null, remainingMl: null } },
  { drunk: 500, goal: null, gives: { ratio: null, percent: null, remainingMl: null } },
])('$drunk ml of $goal gives $gives', ({ drunk, goal, gives }) => {
  expect(hydrationProgress({ beveragesMl: drunk }, { beveragesMl: goal })).toEqual(gives);
});

test('a volume is corrected, and counted in cups', () => {
  const corrected = correctVolume(drink('a'), 449.6);
  expect(corrected).toMatchObject({ volumeMl: 450, revision: 2 });
  expect(() => correctVolume(corrected, 0)).toThrow('נפח חייב להיות גדול מאפס');
  expect(asContainerCount(450, cup)).toEqual({ whole: 2, fraction: 0.25, exact: false });
  expect(asContainerCount(450, { volumeMl: 0 })).toEqual({ whole: 0, fraction: 0, exact: true });
});

describe.each(stores)('drinks in the $backend store', ({ emptyStore }) => {
  test('a removed drink stays listed and no longer counts', async () => {
    const store = await emptyStore();
    const add = (hour: number, volumeMl?: number) =>
      addBeverage(store, {
        ownerId,
        date,
        container: cup,
        volumeMl,
        at: new Date(Date.UTC(2026, 2, 1, hour)),
        timezone,
      });
    const noon = await add(12);
    const morning = await add(8, 330);
    expect(await getBeverages(store, ownerId, date)).toEqual([morning, noon]);

    await removeBeverage(store, 'someone', noon.id, timezone);
    expect((await getHydration(store, ownerId, date)).beveragesMl).toBe(530);
    await removeBeverage(store, ownerId, noon.id, timezone);

    expect(await getBeverages(store, ownerId, date)).toHaveLength(2);
    expect(await getHydration(store, ownerId, date)).toMatchObject({
      beveragesMl: 330,
      entryCount: 1,
      estimatedFoodWaterMl: null,
      totalWaterAllSourcesMl: null,
    });
  });

  test('water in food counts once its meal is confirmed', async () => {
    const store = await emptyStore();
    const meal = (id: string, status: MealRow['status']) => ({ id, ownerId, date, status });
    const item = (id: string, mealId: string, waterMl: number): Partial<MealItemRow> => ({
      id,
      mealId,
      waterMl,
    });
    await store.upsertMany('meal', [meal('lunch', 'confirmed'), meal('snack', 'draft')]);
    await store.upsertMany('meal_item', [
      item('rice', 'lunch', 120),
      item('fish', 'lunch', 80),
      item('apple', 'snack', 90),
    ]);
    const hydration = await getHydration(store, ownerId, date);
    expect(hydration).toMatchObject({ estimatedFoodWaterMl: 200, totalWaterAllSourcesMl: 200 });
  });
});
