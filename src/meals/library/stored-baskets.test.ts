import { expect, test } from 'vitest';
import type { FoodProduct } from '@/api/food-schemas';
import { MemoryStore } from '@/store/memory-store';
import { testProduct } from '@/testing/foods';
import { readBasket, saveBasket } from './stored-baskets';

const save = (store: MemoryStore, meal: string, product = testProduct()) => {
  const basket = { rows: [{ product, amountG: 30 }], title: meal, isInDay: false };
  return saveBasket(store, 'owner-1', meal, basket, '2026-03-02');
};

test('reads baskets with products that an earlier version has stored', async () => {
  const store = new MemoryStore();
  const { allergens, ...older } = testProduct();
  await save(store, 'lunch', { ...older, code: 'old-code' } as FoodProduct);
  await save(store, 'dinner');
  const stored = await readBasket(store, 'owner-1', 'lunch');
  expect(stored?.rows).toMatchObject([
    { product: { code: 'old-code', allergens: [] }, amountG: 30 },
  ]);
  expect(await readBasket(store, 'owner-1', 'dinner')).not.toBeNull();
});

test('deletes baskets of past days, but not those of a certain meal', async () => {
  const store = new MemoryStore();
  const meals = ['2026-03-01', '2026-03-01 dinner', '2026-03-02', '2026-03-02 lunch'];
  for (const meal of meals) await save(store, meal);
  const stored = await Promise.all(meals.map((meal) => readBasket(store, 'owner-1', meal)));
  expect(stored.map((basket) => basket !== null)).toEqual([false, true, true, true]);
});
