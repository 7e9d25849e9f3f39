import { expect, test } from 'vitest';
import type { FoodProduct } from '@/api/food-schemas';
import { MemoryStore } from '@/store/memory-store';
import { testProduct } from '@/testing/foods';
import { keepBasket, readBasket } from './kept-baskets';

test('a food that the server would describe otherwise today costs no basket', async () => {
  const store = new MemoryStore();
  const keep = (meal: string, product: FoodProduct) =>
    keepBasket(store, 'owner-1', meal, {
      rows: [{ product, amountG: 30 }],
      title: meal,
      alsoFixed: true,
      isInDay: false,
    });
  const { allergens, ...older } = testProduct();
  await keep('lunch', { ...older, code: 'old-code' } as FoodProduct);
  await keep('dinner', testProduct());
  const kept = await readBasket(store, 'owner-1', 'lunch');
  expect(kept?.rows).toMatchObject([{ product: { code: 'old-code', allergens: [] }, amountG: 30 }]);
  expect(await readBasket(store, 'owner-1', 'dinner')).not.toBeNull();
});
