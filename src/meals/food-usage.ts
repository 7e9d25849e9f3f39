import type { FoodProduct } from '@/api/food-schemas';
import { withWorkoutOwnerLock } from '@/store/owner-lock';
import type { FoodUsageRow } from '@/store/tables/meals';
import type { Store } from '@/store/types';
import { normalizeFoodProduct, wholeGrams } from './products/products';

const MAX_USE_COUNT = 100_000;
const MAX_FOODS = 12;

export type FoodUsage = Omit<FoodUsageRow, 'product'> & { product: FoodProduct };

/** The foods that were used last, and those that were used most. */
export type FoodQuickAccess = { recent: FoodUsage[]; frequent: FoodUsage[] };

export function recordFoodUsage(
  store: Store,
  ownerId: string,
  product: FoodProduct,
  amountG: number,
): Promise<void> {
  return withWorkoutOwnerLock(store, ownerId, async (store) => {
    const id = `food_usage_${ownerId}_${product.code}`;
    const before = Math.max(0, (await store.get('food_usage', id))?.useCount ?? 0);
    await store.upsert('food_usage', {
      id,
      ownerId,
      product,
      lastAmountG: wholeGrams(amountG),
      useCount: Math.min(MAX_USE_COUNT, before + 1),
      lastUsedAt: new Date().toISOString(),
    });
  });
}

/** Reads only the rows it returns, since the table grows to a thousand foods over the years. */
export async function getFoodQuickAccess(store: Store, ownerId: string): Promise<FoodQuickAccess> {
  const latestFirst = {
    orderBy: { column: 'lastUsedAt', direction: 'desc' },
    limit: MAX_FOODS,
  } as const;
  const [recent, mostUsed] = await Promise.all([
    store.all('food_usage', { where: { ownerId }, ...latestFirst }),
    store.all('food_usage', {
      where: { ownerId },
      orderBy: { column: 'useCount', direction: 'desc' },
      limit: MAX_FOODS,
    }),
  ]);
  // Foods that tie for the last places are ordered by their last use, which the query above ignores.
  const lowestCount = mostUsed.at(-1)?.useCount ?? 0;
  const tied = await store.all('food_usage', {
    where: { ownerId, useCount: lowestCount },
    ...latestFirst,
  });
  const frequent = mostUsed
    .filter(({ useCount }) => useCount > lowestCount)
    .sort((a, b) => b.useCount - a.useCount || (a.lastUsedAt < b.lastUsedAt ? 1 : -1))
    .concat(tied)
    .slice(0, MAX_FOODS);
  return { recent: recent.map(withProduct), frequent: frequent.map(withProduct) };
}

const withProduct = (row: FoodUsageRow): FoodUsage => ({
  ...row,
  product: normalizeFoodProduct(row.product as FoodProduct),
});
