import type { FoodProduct } from '@/api/food-schemas';
import { MEAL_LIMITS } from '@/store/meal-rules';
import { hasMissingNutrition, nutritionOf, totalKnownNutrition } from '@/store/nutrients';
import { productToTemplateItem } from '../meal-items';

/** One product of the meal that somebody is putting together. */
export type BasketRow = { product: FoodProduct; amountG: number };

/** The product's row grows when it is there already. Null when the meal is full. */
export function withProduct(
  rows: readonly BasketRow[],
  product: FoodProduct,
  grams: number,
): readonly BasketRow[] | null {
  const known = rows.find((row) => row.product.code === product.code);
  if (known) return withAmount(rows, product.code, known.amountG + grams);
  return rows.length < MEAL_LIMITS.items ? [...rows, { product, amountG: grams }] : null;
}

export const withAmount = (rows: readonly BasketRow[], code: string, grams: number) =>
  rows.map((row) =>
    row.product.code === code ? { ...row, amountG: Math.min(MEAL_LIMITS.amount, grams) } : row,
  );

export const basketItems = (rows: readonly BasketRow[]) =>
  rows.map(({ product, amountG }) => productToTemplateItem(product, amountG));

/** What nobody knows of a product counts as nothing, and `isPartial` says so. */
export function totalBasketNutrition(rows: readonly BasketRow[]) {
  const items = basketItems(rows);
  const known = totalKnownNutrition(items);
  return {
    totals: nutritionOf((name) => known[name] ?? 0),
    isPartial: items.some(hasMissingNutrition),
  };
}
