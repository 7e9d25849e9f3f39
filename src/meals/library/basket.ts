import type { FoodProduct } from '@/api/food-schemas';
import { MEAL_LIMITS } from '@/store/meal-rules';
import { mealItemHasMissingNutrition, totalKnownNutrition } from '@/store/nutrients';
import { productToTemplateItem } from '../meal-items';

/** A product in the basket. */
export type BasketRow = { product: FoodProduct; amountG: number };

/** Adds a product, or increases its amount if the basket has it already. Null if the basket is full. */
export function addProduct(
  rows: readonly BasketRow[],
  product: FoodProduct,
  grams: number,
): readonly BasketRow[] | null {
  const existing = rows.find((row) => row.product.code === product.code);
  if (existing) return setProductAmount(rows, product.code, existing.amountG + grams);
  return rows.length < MEAL_LIMITS.items ? [...rows, { product, amountG: grams }] : null;
}

export const setProductAmount = (rows: readonly BasketRow[], code: string, grams: number) =>
  rows.map((row) =>
    row.product.code === code ? { ...row, amountG: Math.min(MEAL_LIMITS.amount, grams) } : row,
  );

export const basketItems = (rows: readonly BasketRow[]) =>
  rows.map(({ product, amountG }) => productToTemplateItem(product, amountG));

/** The sums of the known values. Unknown ones make the totals `incomplete`. */
export function totalBasketNutrition(rows: readonly BasketRow[]) {
  const items = basketItems(rows);
  return {
    totals: totalKnownNutrition(items),
    incomplete: items.some(mealItemHasMissingNutrition),
  };
}
