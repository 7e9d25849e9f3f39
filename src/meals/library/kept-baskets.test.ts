import { expect, test } from 'vitest';
import type { FoodProduct } from '@/api/food-schemas';
import { MemoryStore } from '@/store/memory-store';
import { testProduct } from '@/testing/foods';
import { keepBasket, readBasket } from './kept-baskets';

const keep = (store: MemoryStore, meal: string, product = testProduct()) => {
  const basket = { rows: [{ product, amountG: 30 }], title: meal, isInDay: false };
  return keepBasket(store, 'owner-1', meal, basket, '2026-03-02');
};

test('a food that the server would describe otherwise today costs no basket', async () => {
  const store = new MemoryStore();
  const { allergens, ...older } = testProduct();
  await keep(store, 'lunch', { ...older, code: 'old-code' } as FoodProduct);
  await keep(store, 'dinner');
  const kept = await readBasket(store, 'owner-1', 'lunch');
  expect(kept?.rows).toMatchObject([{ product: { code: 'old-code', allergens: [] }, amountG: 30 }]);
  expect(await readBasket(store, 'owner-1', 'dinner')).not.toBeNull();
});

test('what was gathered for a day goes with it, what was gathered for one meal waits', async () => {
  const store = new MemoryStore();
  const meals = ['2026-03-01', '2026-03-01 dinner', '2026-03-02', '2026-03-02 lunch'];
  for (const meal of meals) await keep(store, meal);
  const kept = await Promise.all(meals.map((meal) => readBasket(store, 'owner-1', meal)));
  expect(kept.map((basket) => basket !== null)).toEqual([false, true, true, true]);
});
