import { common } from '@/i18n/he/common';
import { journal } from '@/i18n/he/journal';
import { roundTo } from './rounding';
import type { MealItemRow } from './tables/meals';

type NutrientSpec = {
  /** Used in test ids and error messages. */
  id: string;
  label: string;
  unit: string;
  /** Upper limit for one item of a meal. */
  most: number;
  decimals: number;
};

/** The nutrients of a food, in display order. Each has a column in `meal_item`. */
export const NUTRIENTS = {
  kcal: { id: 'kcal', label: journal.calories, unit: common.kcal, most: 3000, decimals: 0 },
  proteinG: { id: 'protein', label: journal.protein, unit: common.grams, most: 300, decimals: 1 },
  carbsG: { id: 'carbs', label: journal.carbs, unit: common.grams, most: 600, decimals: 1 },
  fatG: { id: 'fat', label: journal.fat, unit: common.grams, most: 300, decimals: 1 },
  fiberG: { id: 'fiber', label: journal.fiber, unit: common.grams, most: 100, decimals: 1 },
} satisfies { [Column in keyof MealItemRow]?: NutrientSpec };

export type Nutrient = keyof typeof NUTRIENTS;
export const NUTRIENT_NAMES = Object.keys(NUTRIENTS) as Nutrient[];

/** Amounts by nutrient; null is unknown. */
export type Nutrition = Pick<MealItemRow, Nutrient>;

export const nutritionOf = (amountOf: (nutrient: Nutrient) => number | null) =>
  Object.fromEntries(NUTRIENT_NAMES.map((name) => [name, amountOf(name)])) as Nutrition;

export const UNKNOWN_NUTRITION = nutritionOf(() => null);

export const mealItemHasMissingNutrition = (food: Nutrition) =>
  NUTRIENT_NAMES.some((name) => food[name] === null);

/** Sums the known values. A nutrient is null if no food has a value for it. */
export const totalKnownNutrition = (foods: readonly Nutrition[]) =>
  nutritionOf((name) => {
    const known = foods.map((food) => food[name]).filter((value) => value !== null);
    return known.length === 0 ? null : known.reduce((sum, value) => sum + value, 0);
  });

/** Scales all values with the amount; unknown ones stay unknown. */
export const scaleMealNutrition = (food: Nutrition, factor: number) =>
  nutritionOf((name) => {
    const value = food[name];
    return value === null ? null : roundTo(value * factor, NUTRIENTS[name].decimals);
  });
