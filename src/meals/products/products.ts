import { type FoodProduct, FoodProductSchema } from '@/api/food-schemas';
import { MEAL_LIMITS } from '@/store/meal-rules';

const DEFAULT_GRAMS = 100;

type Nutrients = FoodProduct['nutrientsPer100g'];

const NUTRIENT_NAMES = Object.keys(
  FoodProductSchema.shape.nutrientsPer100g.shape,
) as (keyof Nutrients)[];

/** Fills in the fields that are missing in products stored by earlier versions. */
export function normalizeFoodProduct(stored: FoodProduct): FoodProduct {
  const product: Partial<FoodProduct> = stored;
  const listOf = (value: string[] | undefined) => (Array.isArray(value) ? value : []);
  return {
    ...stored,
    ingredients: product.ingredients ?? null,
    allergens: listOf(product.allergens),
    labels: listOf(product.labels),
    categories: listOf(product.categories),
    nutritionGrade: product.nutritionGrade ?? null,
    novaGroup: product.novaGroup ?? null,
    nutrientsPer100g: Object.fromEntries(
      NUTRIENT_NAMES.map((name) => [name, product.nutrientsPer100g?.[name] ?? null]),
    ) as Nutrients,
  };
}

/** The digits of a barcode, or null if there are too few or too many. */
export function normalizeFoodBarcode(text: string): string | null {
  const digits = text.replace(/\D/g, '');
  return /^\d{4,18}$/.test(digits) ? digits : null;
}

/** Rounds to whole grams within the limits of a meal item, at least 1. */
export const wholeGrams = (grams: number) =>
  Math.min(MEAL_LIMITS.amount, Math.max(1, Math.round(grams)));

const GRAMS = /(\d+(?:\.\d+)?)\s*(?:g|גרם|גר׳)(?=[\s),.;]|$)/i;

/** The serving size in grams, or 100 if the product has none. */
export function defaultProductAmountG({ servingSize }: Pick<FoodProduct, 'servingSize'>): number {
  const grams = GRAMS.exec((servingSize ?? '').replace(',', '.'))?.[1];
  return grams === undefined ? DEFAULT_GRAMS : wholeGrams(Number(grams));
}
