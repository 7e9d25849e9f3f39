/*
 * Tests favourites, food usage and fixed meals against each store backend, since all of them must
 * behave alike. Every test starts with an empty store and a fixed clock, which it moves by hand
 * where order or creation times matter. Records are written through the public functions and
 * mostly read back through them too.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { getMeals } from '@/store/meals';
import { testProduct } from '@/testing/foods';
import { stores, type TestStore } from '@/testing/stores';
import {
  getFoodFavoriteFolders,
  getFoodFavorites,
  removeFoodFavorite,
  saveFoodFavorite,
  setFoodFavoriteFolder,
} from './favorites';
import {
  addSavedMealToDay,
  getMealTemplates,
  removeMealTemplate,
  saveMealTemplate,
} from './fixed-meals';
import { getFoodQuickAccess, recordFoodUsage } from './food-usage';
import { productToTemplateItem } from './meal-items';

const ownerId = 'noa';
const cheese = testProduct({ nutrients: { kcal: 98 } });
/**
 * 150 g at 98 kcal per 100 g makes 147 kcal, which the last test expects.
 */
const item = productToTemplateItem(cheese, 150);
const timezone = 'Asia/Jerusalem';

// Only `Date` is faked. Real timers keep running, so asynchronous store work that depends on them
// cannot hang.
beforeEach(() => vi.useFakeTimers({ now: new Date('2026-03-02T17:00+02:00'), toFake: ['Date'] }));

const advance = (minutes: number) => vi.setSystemTime(Date.now() + minutes * 60_000);

describe.each(stores)('foods in the $backend store', ({ emptyStore }) => {
  let store: TestStore;
  beforeEach(async () => {
    store = await emptyStore();
  });

  test('saving a favourite again keeps its folder and creation time', async () => {
    await saveFoodFavorite(store, ownerId, cheese, 200, 'recipe');
    const [first] = await getFoodFavorites(store, ownerId);
    advance(5);
    // The second save differs in amount and folder. The amount is updated, with 80.4 rounded to
    // 80, but the folder stays "recipe".
    await saveFoodFavorite(store, ownerId, cheese, 80.4, 'snack');
    const [again] = await getFoodFavorites(store, ownerId);
    expect(again).toMatchObject({ createdAt: first?.createdAt, defaultAmountG: 80 });
    expect(await getFoodFavoriteFolders(store, ownerId)).toEqual({ [cheese.code]: 'recipe' });

    // Removing a favourite must also remove its folder record, and a folder cannot be set for a
    // food that is no longer a favourite.
    await removeFoodFavorite(store, ownerId, cheese.code);
    expect(await getFoodFavorites(store, ownerId)).toEqual([]);
    expect(await store.count('food_favorite_folder', { ownerId })).toBe(0);
    await expect(setFoodFavoriteFolder(store, ownerId, cheese.code, 'snack')).rejects.toThrow();
  });

  test('counts simultaneous uses, and orders foods with equal counts by last use', async () => {
    // Fourteen foods are more than the twelve that each list returns, so the cut is tested as
    // well.
    const foods = Array.from({ length: 14 }, (_, n) => testProduct({ code: `100${10 + n}` }));
    for (const food of foods) {
      advance(1);
      await recordFoodUsage(store, ownerId, food, 30);
    }
    const [oldest] = foods;
    if (!oldest) throw new Error('There are foods.');
    // Moves the clock to before all the earlier uses. The oldest food can then lead the frequent
    // list only by its count, and it must stay out of the recent one.
    advance(-60);
    // Both uses start before either has finished. With the first use they make 3; a lost update
    // would give 2.
    await Promise.all([1, 2].map(() => recordFoodUsage(store, ownerId, oldest, 40)));

    const { recent, frequent } = await getFoodQuickAccess(store, ownerId);
    const codes = (rows: typeof recent) => rows.map(({ product }) => product.code);
    expect(frequent[0]).toMatchObject({ useCount: 3, lastAmountG: 40 });
    const latest = foods.map(({ code }) => code).reverse();
    expect(codes(frequent)).toEqual([oldest.code, ...latest.slice(0, 11)]);
    expect(codes(recent)).toEqual(latest.slice(0, 12));
  });

  test('replaces a fixed meal by id, and refuses other owners and invalid items', async () => {
    // The title is longer than allowed and is shortened to 120 characters rather than refused.
    const saved = await saveMealTemplate(store, ownerId, ` ${'א'.repeat(130)}`, [item], 'usual');
    expect(saved.title).toHaveLength(120);
    await saveMealTemplate(store, ownerId, 'בוקר', [item, item], 'usual');
    await expect(saveMealTemplate(store, 'dan', 'שלי', [item], 'usual')).rejects.toThrow('owner');
    // No items, 21 items and an item with 3000.5 kcal are each refused.
    for (const items of [[], Array(21).fill(item), [{ ...item, kcal: 3000.5 }]]) {
      await expect(saveMealTemplate(store, ownerId, 'בוקר', items)).rejects.toThrow('Invalid');
    }
    // Another owner's removal has no effect: the meal is still there below, with its second title
    // and its first creation time.
    await removeMealTemplate(store, 'dan', 'usual');
    expect(await getMealTemplates(store, ownerId)).toMatchObject([
      { title: 'בוקר', items: [item, item], createdAt: saved.createdAt },
    ]);
  });

  test('allows fixed meals with the same name, and renews an equal one', async () => {
    // The third save equals the first, so it renews that meal instead of adding another. This puts
    // 150 before 250, as the latest saved comes first.
    for (const amount of [150, 250, 150]) {
      await saveMealTemplate(store, ownerId, 'בוקר', [{ ...item, amount }]);
      advance(1);
    }
    const amounts = (await getMealTemplates(store, ownerId)).map(({ items }) => items[0]?.amount);
    expect(amounts).toEqual([150, 250]);
  });

  test('adds saved items as one confirmed meal, by default in the slot of the current hour', async () => {
    const meal = { ownerId, date: '2026-03-02', timezone, title: 'ערב', items: [item] };
    // No slot is passed. The clock says 17:00 in the meal's time zone, which gives dinner.
    const id = await addSavedMealToDay(store, meal);
    await expect(
      addSavedMealToDay(store, { ...meal, items: Array(21).fill(item) }),
    ).rejects.toThrow('Too many meal items');
    await expect(addSavedMealToDay(store, { ...meal, date: '2026-03-03' })).rejects.toThrow();
    // Finding exactly one meal also shows that the refused attempt with 21 items left nothing
    // behind on this day.
    expect(await getMeals(store, ownerId, '2026-03-02')).toMatchObject([
      { meal: { id, slot: 'dinner', status: 'confirmed' }, items: [{ amount: 150, kcal: 147 }] },
    ]);
  });
});
