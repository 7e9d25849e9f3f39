import { describe, expect, test } from 'vitest';
import { testMealItem } from '@/testing/foods';
import { stores } from '@/testing/stores';
import { updateMeal } from './meal-edit';
import type { MealItemInput } from './meal-rules';
import {
  createConfirmedMeal,
  createMealDraft,
  deleteMeal,
  getMealById,
  getMeals,
  totalsFromMeals,
} from './meals';
import type { Store } from './types';

const ownerId = 'dana';
const date = '2026-03-01';
const timezone = 'Asia/Jerusalem';

const item = (name: string, change: Partial<MealItemInput> = {}) =>
  testMealItem({ name, kcal: 100.4, waterMl: 50, ...change });

const confirmed = (store: Store, items: MealItemInput[], now = '2026-03-01T10:00:00.000Z') =>
  createConfirmedMeal(store, {
    ownerId,
    date,
    slot: 'lunch',
    title: ' צהריים ',
    shareMode: 'private',
    photoUri: null,
    timezone,
    items,
    now: new Date(now),
  });

const draft = (store: Store) =>
  createMealDraft(store, { ownerId, date, slot: 'snack', photoUri: null });

const edit = (store: Store, mealId: string, items: MealItemInput[], expectedRevision = 1) =>
  updateMeal(store, {
    ownerId,
    mealId,
    expectedRevision,
    title: 'ערב',
    shareMode: 'photo',
    items,
  });

describe.each(stores)('meals in the $backend store', ({ emptyStore }) => {
  test('a day has its meals by time, with their items and without deleted ones', async () => {
    const store = await emptyStore();
    const late = await confirmed(store, [item('אורז '), item('דג')], '2026-03-01T17:00:00.000Z');
    const early = await confirmed(store, [item('תפוח')], '2026-03-01T06:00:00.000Z');
    const gone = await confirmed(store, [item('עוגה')]);
    await deleteMeal(store, ownerId, gone.meal.id, timezone);

    expect(late.items.map(({ name }) => name)).toEqual(['אורז', 'דג']);
    expect(late.meal).toMatchObject({ title: 'צהריים', status: 'confirmed', revision: 1 });
    expect(await getMeals(store, ownerId, date)).toEqual([early, late]);
    expect(await getMeals(store, ownerId, '2026-03-02')).toEqual([]);
    expect(await getMealById(store, ownerId, late.meal.id)).toEqual(late);
    expect(await getMealById(store, ownerId, gone.meal.id)).toBeNull();
    expect(await getMealById(store, 'someone', late.meal.id)).toBeNull();
  });

  test('totals leave out drafts', async () => {
    const store = await emptyStore();
    await confirmed(store, [item('אורז'), item('דג', { kcal: 100.2 }), item('?', { kcal: null })]);
    const { id } = await draft(store);
    await store.upsert('meal_item', { ...item('עוגה'), id: 'cake', mealId: id });

    const totals = totalsFromMeals(await getMeals(store, ownerId, date));
    expect(totals).toMatchObject({ kcal: 201, proteinG: null, unconfirmedCount: 1 });
  });

  test('an edit confirms a draft', async () => {
    const store = await emptyStore();
    const { id } = await draft(store);
    const saved = await edit(store, id, [item('תה', { isBeverage: 1 })]);

    expect(saved.meal).toMatchObject({ title: 'ערב', status: 'confirmed', revision: 2 });
    expect(saved.meal.confirmedAt).not.toBeNull();
    expect(saved.items).toMatchObject([{ name: 'תה', waterMl: 50, edited: 1 }]);
    expect(await getMealById(store, ownerId, id)).toEqual(saved);
  });

  test.each([
    { what: 'nothing', change: {}, gives: { edited: 0, waterMl: 50 } },
    { what: 'the amount', change: { amount: 150 }, gives: { edited: 1, waterMl: 75 } },
    { what: 'the unit', change: { unit: 'cup', amount: 1 }, gives: { edited: 1, waterMl: 50 } },
    { what: 'the water', change: { waterMl: 900 }, gives: { edited: 0, waterMl: 50 } },
    { what: 'the source', change: { dataSource: 'manual' }, gives: { dataSource: 'ai-estimate' } },
  ] as const)('changing $what of an item stores $gives', async ({ change, gives }) => {
    const store = await emptyStore();
    const estimate = item('אורז', { dataSource: 'ai-estimate' });
    const { meal, items } = await confirmed(store, [estimate, item('דג')]);

    const saved = await edit(store, meal.id, [{ ...estimate, id: items[0]?.id, ...change }]);

    expect(saved.items).toMatchObject([{ id: items[0]?.id, ...gives }]);
    expect(await getMealById(store, ownerId, meal.id)).toEqual(saved);
  });

  test('a drink keeps its water in another unit, and has its amount as water in ml', async () => {
    const store = await emptyStore();
    const tea = item('תה', { isBeverage: 1, amount: 200, unit: 'ml', waterMl: 200 });
    const { meal, items } = await confirmed(store, [tea]);
    const drink = async (change: Partial<MealItemInput>, revision: number) =>
      (await edit(store, meal.id, [{ ...tea, id: items[0]?.id, ...change }], revision)).items[0];

    expect(await drink({ amount: 1, unit: 'cup' }, 1)).toMatchObject({ waterMl: 200 });
    expect(await drink({ amount: 2, unit: 'cup' }, 2)).toMatchObject({ waterMl: 400 });
    expect(await drink({ amount: 300 }, 3)).toMatchObject({ waterMl: 300 });
  });

  test('an edit fails without writing if the meal changed, is gone or lacks the item', async () => {
    const store = await emptyStore();
    const other = await confirmed(store, [item('דג')]);
    const { meal } = await confirmed(store, [item('אורז')]);
    const foreign = item('דג', { id: other.items[0]?.id });
    const before = await getMeals(store, ownerId, date);

    await expect(edit(store, meal.id, [foreign], 2)).rejects.toMatchObject({ code: 'conflict' });
    await expect(edit(store, 'gone', [foreign])).rejects.toMatchObject({ code: 'not-found' });
    await expect(edit(store, meal.id, [foreign])).rejects.toMatchObject({ code: 'invalid' });
    expect(await getMeals(store, ownerId, date)).toEqual(before);
  });

  test('of two concurrent edits the second fails with a conflict', async () => {
    const store = await emptyStore();
    const { meal } = await confirmed(store, [item('אורז')]);
    const [first, second] = await Promise.allSettled([
      edit(store, meal.id, [item('דג')]),
      edit(store, meal.id, [item('עוגה')]),
    ]);
    expect(first.status).toBe('fulfilled');
    expect(second).toMatchObject({ status: 'rejected', reason: { code: 'conflict' } });
  });

  test('a meal deleted during an edit stays deleted', async () => {
    const store = await emptyStore();
    const { meal } = await confirmed(store, [item('אורז')]);
    await Promise.all([
      edit(store, meal.id, [item('דג')]),
      deleteMeal(store, ownerId, meal.id, timezone),
    ]);
    expect(await getMeals(store, ownerId, date)).toEqual([]);
  });
});
