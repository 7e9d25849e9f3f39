import type { FoodProduct } from '@/api/food-schemas';
import { MEAL_LIMITS } from '@/store/meal-rules';
import { hasMissingNutrition } from '../items/nutrients';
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

export type BasketNutritionTotals = {
  kcal: number;
  proteinG: number;
  carbsG: number;
  fatG: number;
  /** Something about one of the products is not known. */
  incomplete: boolean;
};

export function totalBasketNutrition(rows: readonly BasketRow[]): BasketNutritionTotals {
  const items = basketItems(rows);
  const sum = (name: 'kcal' | 'proteinG' | 'carbsG' | 'fatG') =>
    items.reduce((total, item) => total + (item[name] ?? 0), 0);
  return {
    kcal: sum('kcal'),
    proteinG: sum('proteinG'),
    carbsG: sum('carbsG'),
    fatG: sum('fatG'),
    incomplete: items.some(hasMissingNutrition),
  };
}
