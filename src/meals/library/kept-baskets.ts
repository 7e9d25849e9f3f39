import { z } from 'zod';
import type { FoodProduct } from '@/api/food-schemas';
import { mealBasketsKey } from '@/store/keys';
import { changeRecord, ownerRecord, readRecord } from '@/store/records';
import type { Store } from '@/store/types';
import { normalizeFoodProduct } from '../products/products';

/** Not measured by what the server sends today: an older product would cost every basket. */
const storedProduct = z.custom<FoodProduct>().transform(normalizeFoodProduct);

const basket = z.object({
  rows: z.array(z.object({ product: storedProduct, amountG: z.number() })).readonly(),
  title: z.string(),
  /** Into the day, and among the fixed meals as well. */
  alsoFixed: z.boolean(),
  /** The meal is in the day already, but could not be kept as a fixed one. */
  isInDay: z.boolean(),
});
export type Basket = z.infer<typeof basket>;

/** By the meal for which the foods were gathered. */
const basketsOf = ownerRecord(mealBasketsKey, z.record(z.string(), basket));

export const readBasket = async (store: Store, ownerId: string, meal: string) =>
  (await readRecord(store, basketsOf(ownerId)))?.[meal] ?? null;

/** The phone may close the application at any time: an unsaved meal waits for its owner. */
export function keepBasket(store: Store, ownerId: string, meal: string, kept: Basket) {
  return changeRecord(store, basketsOf(ownerId), (known) => {
    const { [meal]: _, ...others } = known ?? {};
    const baskets = kept.rows.length > 0 ? { ...others, [meal]: kept } : others;
    return Object.keys(baskets).length > 0 ? baskets : null;
  });
}
