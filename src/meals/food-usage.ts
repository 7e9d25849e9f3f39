import type { FoodProduct } from '@/api/food-schemas';
import { withWorkoutOwnerLock } from '@/store/owner-lock';
import type { FoodUsageRow } from '@/store/tables/meals';
import type { Store } from '@/store/types';
import { normalizeFoodProduct, wholeGrams } from './products/products';

const MOST_USES = 100_000;
const QUICK = 12;

export type FoodUsage = Omit<FoodUsageRow, 'product'> & { product: FoodProduct };

/** The foods somebody reaches for: the last ones, and the ones they come back to. */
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
      useCount: Math.min(MOST_USES, before + 1),
      lastUsedAt: new Date().toISOString(),
    });
  });
}

/** Years bring a thousand foods: only those that are wanted are read. */
export async function getFoodQuickAccess(store: Store, ownerId: string): Promise<FoodQuickAccess> {
  const latest = { orderBy: { column: 'lastUsedAt', direction: 'desc' }, limit: QUICK } as const;
  const [recent, mostUsed] = await Promise.all([
    store.all('food_usage', { where: { ownerId }, ...latest }),
    store.all('food_usage', {
      where: { ownerId },
      orderBy: { column: 'useCount', direction: 'desc' },
      limit: QUICK,
    }),
  ]);
  // Many foods may have been used as often as the last one: the latest of them count.
  const least = mostUsed.at(-1)?.useCount ?? 0;
  const usedLeast = await store.all('food_usage', {
    where: { ownerId, useCount: least },
    ...latest,
  });
  const frequent = mostUsed
    .filter(({ useCount }) => useCount > least)
    .sort((a, b) => b.useCount - a.useCount || (a.lastUsedAt < b.lastUsedAt ? 1 : -1))
    .concat(usedLeast)
    .slice(0, QUICK);
  return { recent: recent.map(withProduct), frequent: frequent.map(withProduct) };
}

const withProduct = (row: FoodUsageRow): FoodUsage => ({
  ...row,
  product: normalizeFoodProduct(row.product as FoodProduct),
});
