import { common } from '@/i18n/he/common';
import { journal } from '@/i18n/he/journal';
import { roundTo } from './rounding';
import type { MealItemRow } from './tables/meals';

type NutrientSpec = {
  /** In the identifiers of what is shown, and in errors. */
  id: string;
  label: string;
  unit: string;
  /** No item of a meal holds more. */
  most: number;
  decimals: number;
};

/** What is known of a food, in the order in which it is shown. Each has its column in `meal_item`. */
export const NUTRIENTS = {
  kcal: { id: 'kcal', label: journal.calories, unit: common.kcal, most: 3000, decimals: 0 },
  proteinG: { id: 'protein', label: journal.protein, unit: common.grams, most: 300, decimals: 1 },
  carbsG: { id: 'carbs', label: journal.carbs, unit: common.grams, most: 600, decimals: 1 },
  fatG: { id: 'fat', label: journal.fat, unit: common.grams, most: 300, decimals: 1 },
  fiberG: { id: 'fiber', label: journal.fiber, unit: common.grams, most: 100, decimals: 1 },
} satisfies { [Column in keyof MealItemRow]?: NutrientSpec };

export type Nutrient = keyof typeof NUTRIENTS;
export const NUTRIENT_NAMES = Object.keys(NUTRIENTS) as Nutrient[];

/** Null is what nobody knows. */
export type Nutrition = Pick<MealItemRow, Nutrient>;

export const nutritionOf = (amountOf: (nutrient: Nutrient) => number | null) =>
  Object.fromEntries(NUTRIENT_NAMES.map((name) => [name, amountOf(name)])) as Nutrition;

export const UNKNOWN_NUTRITION = nutritionOf(() => null);

export const hasMissingNutrition = (food: Nutrition) =>
  NUTRIENT_NAMES.some((name) => food[name] === null);

/** Null as long as nothing at all is known of a nutrient. */
export const totalKnownNutrition = (foods: readonly Nutrition[]) =>
  nutritionOf((name) => {
    const known = foods.map((food) => food[name]).filter((value) => value !== null);
    return known.length === 0 ? null : known.reduce((sum, value) => sum + value, 0);
  });

/** Twice as much of a food holds twice as much of everything; what nobody knows stays unknown. */
export const scaleMealNutrition = (food: Nutrition, factor: number) =>
  nutritionOf((name) => {
    const value = food[name];
    return value === null ? null : roundTo(value * factor, NUTRIENTS[name].decimals);
  });
