import { z } from 'zod';
import type { FoodProduct } from '@/api/food-schemas';
import { type DateKey, isDateKey } from '@/store/days';
import { mealBasketsKey } from '@/store/keys';
import { changeRecord, ownerRecord, readRecord } from '@/store/records';
import type { Store } from '@/store/types';
import { normalizeFoodProduct } from '../products/products';

/** Not parsed by the server's schema, which would reject baskets with products of earlier versions. */
const storedProduct = z.custom<FoodProduct>().transform(normalizeFoodProduct);

const basketSchema = z.object({
  rows: z.array(z.object({ product: storedProduct, amountG: z.number() })).readonly(),
  title: z.string(),
  /** Added to the day already, but saving it as a fixed meal has failed. */
  isInDay: z.boolean(),
});
export type Basket = z.infer<typeof basketSchema>;

/** One basket for each meal. The key is its day and slot, or only the day in general mode. */
const basketsOf = ownerRecord(mealBasketsKey, z.record(z.string(), basketSchema));

export const readBasket = async (store: Store, ownerId: string, meal: string) =>
  (await readRecord(store, basketsOf(ownerId)))?.[meal] ?? null;

/**
 * Stores a basket, since Android may end the application at any time. Also deletes those of past days
 * without a slot, which no screen would show again.
 */
export function saveBasket(
  store: Store,
  ownerId: string,
  meal: string,
  basket: Basket,
  today: DateKey,
) {
  return changeRecord(store, basketsOf(ownerId), (stored) => {
    const others = Object.entries(stored ?? {}).filter(
      ([other]) => other !== meal && !(isDateKey(other) && other < today),
    );
    const baskets = basket.rows.length > 0 ? [...others, [meal, basket] as const] : others;
    return baskets.length > 0 ? Object.fromEntries(baskets) : null;
  });
}
