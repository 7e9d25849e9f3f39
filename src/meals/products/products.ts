import { type FoodProduct, FoodProductSchema } from '@/api/food-schemas';
import { MEAL_LIMITS } from '@/store/meal-rules';

const DEFAULT_GRAMS = 100;

type Nutrients = FoodProduct['nutrientsPer100g'];

const NUTRIENT_NAMES = Object.keys(
  FoodProductSchema.shape.nutrientsPer100g.shape,
) as (keyof Nutrients)[];

/** A product as this phone stored it, perhaps before all of its fields existed. */
export function normalizeFoodProduct(stored: FoodProduct): FoodProduct {
  const known: Partial<FoodProduct> = stored;
  const listOf = (value: string[] | undefined) => (Array.isArray(value) ? value : []);
  return {
    ...stored,
    ingredients: known.ingredients ?? null,
    allergens: listOf(known.allergens),
    labels: listOf(known.labels),
    categories: listOf(known.categories),
    nutritionGrade: known.nutritionGrade ?? null,
    novaGroup: known.novaGroup ?? null,
    nutrientsPer100g: Object.fromEntries(
      NUTRIENT_NAMES.map((name) => [name, known.nutrientsPer100g?.[name] ?? null]),
    ) as Nutrients,
  };
}

/** The digits of a barcode, whatever was typed or printed between them; null when it is none. */
export function normalizeFoodBarcode(text: string): string | null {
  const digits = text.replace(/\D/g, '');
  return /^\d{4,18}$/.test(digits) ? digits : null;
}

/** Whatever is stored is whole grams, and never none. */
export const wholeGrams = (grams: number) =>
  Math.min(MEAL_LIMITS.amount, Math.max(1, Math.round(grams)));

const GRAMS = /(\d+(?:\.\d+)?)\s*(?:g|גרם|גר׳)(?=[\s),.;]|$)/i;

/** What the packet calls a serving, where it says so in grams. */
export function defaultProductAmountG({ servingSize }: Pick<FoodProduct, 'servingSize'>): number {
  const grams = GRAMS.exec((servingSize ?? '').replace(',', '.'))?.[1];
  return grams === undefined ? DEFAULT_GRAMS : wholeGrams(Number(grams));
}
