import { z } from 'zod';
import type { FoodProduct } from '@/api/food-schemas';
import { type DateKey, isDateKey } from '@/store/days';
import { mealBasketsKey } from '@/store/keys';
import { changeRecord, ownerRecord, readRecord } from '@/store/records';
import type { Store } from '@/store/types';
import { normalizeFoodProduct } from '../products/products';

/** Not measured by what the server sends today: an older product would cost every basket. */
const storedProduct = z.custom<FoodProduct>().transform(normalizeFoodProduct);

const basket = z.object({
  rows: z.array(z.object({ product: storedProduct, amountG: z.number() })).readonly(),
  title: z.string(),
  /** The meal is in the day already, but could not be kept as a fixed one. */
  isInDay: z.boolean(),
});
export type Basket = z.infer<typeof basket>;

/** By the meal for which the foods were gathered: a day and its slot, or the day alone for "today". */
const basketsOf = ownerRecord(mealBasketsKey, z.record(z.string(), basket));

export const readBasket = async (store: Store, ownerId: string, meal: string) =>
  (await readRecord(store, basketsOf(ownerId)))?.[meal] ?? null;

/**
 * The phone may close the application at any time: an unsaved meal waits for its owner. What was
 * gathered for "today" goes with its day, since nothing would show it again.
 */
export function keepBasket(
  store: Store,
  ownerId: string,
  meal: string,
  kept: Basket,
  today: DateKey,
) {
  return changeRecord(store, basketsOf(ownerId), (known) => {
    const others = Object.entries(known ?? {}).filter(
      ([other]) => other !== meal && !(isDateKey(other) && other < today),
    );
    const baskets = kept.rows.length > 0 ? [...others, [meal, kept] as const] : others;
    return baskets.length > 0 ? Object.fromEntries(baskets) : null;
  });
}
