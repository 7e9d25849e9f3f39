import { formatAmount } from '@/food/amounts';
import { formatNumber } from '@/i18n/format';
import { common } from '@/i18n/he/common';
import { MEAL_LIMITS } from '@/store/meal-rules';
import { roundTo } from '@/store/rounding';
import { MEAL_UNITS } from '@/store/row-words';
import type { MealItemRow } from '@/store/rows';

/** What is known of a food, in the order in which it is shown. */
export const NUTRIENTS = ['kcal', 'proteinG', 'carbsG', 'fatG', 'fiberG'] as const;
export type Nutrient = (typeof NUTRIENTS)[number];

/** Null is what nobody knows. */
export type Nutrition = Pick<MealItemRow, Nutrient>;

export const hasMissingNutrition = (item: Nutrition) =>
  NUTRIENTS.some((nutrient) => item[nutrient] === null);

export const isMealAmount = (value: number | null | undefined): value is number =>
  value != null && value > 0 && value <= MEAL_LIMITS.amount;

export const isMealNutrient = (nutrient: Nutrient, value: number | null) =>
  value === null || (value >= 0 && value <= MEAL_LIMITS[nutrient]);

type Item = Pick<MealItemRow, 'name' | 'amount' | 'unit'>;

/** Whether these can be the items of a meal. */
export const areMealItems = (items: readonly Item[]) =>
  items.length >= 1 &&
  items.length <= MEAL_LIMITS.items &&
  items.every(({ name, amount, unit }) => {
    const { length } = name.trim();
    return (
      length >= 1 &&
      length <= MEAL_LIMITS.nameLength &&
      isMealAmount(amount) &&
      MEAL_UNITS.includes(unit)
    );
  });

export type Measured = Nutrition & { amount: number };

/** Twice as much of a food holds twice as much of everything; what nobody knows stays unknown. */
export function scaleMealNutrition(base: Measured, amount: number): Measured {
  const factor = base.amount > 0 ? amount / base.amount : 1;
  const scaled = (value: number | null, decimals: number) =>
    value === null ? null : roundTo(value * factor, decimals);
  return {
    amount,
    kcal: scaled(base.kcal, 0),
    proteinG: scaled(base.proteinG, 1),
    carbsG: scaled(base.carbsG, 1),
    fatG: scaled(base.fatG, 1),
    fiberG: scaled(base.fiberG, 1),
  };
}

/** After the plus or the minus beside an amount; what is neither weighed nor measured has its own step. */
export function steppedAmount(
  { amount, unit }: Pick<MealItemRow, 'amount' | 'unit'>,
  direction: 1 | -1,
  portionStep: number,
): number {
  const isMeasured = unit === 'g' || unit === 'ml';
  const stepped = roundTo(amount + direction * (isMeasured ? 10 : portionStep), 3);
  const smallest = Math.min(amount, isMeasured ? 1 : 0.1);
  return Math.min(MEAL_LIMITS.amount, Math.max(smallest, stepped));
}

/** Null as long as nothing at all is known. */
export function totalKnownNutrition(values: readonly (number | null)[]): number | null {
  const known = values.filter((value) => value !== null);
  return known.length === 0 ? null : known.reduce((sum, value) => sum + value, 0);
}

export function totalsOf(items: readonly Nutrition[]): Nutrition {
  const total = (nutrient: Nutrient) => totalKnownNutrition(items.map((item) => item[nutrient]));
  return {
    kcal: total('kcal'),
    proteinG: total('proteinG'),
    carbsG: total('carbsG'),
    fatG: total('fatG'),
    fiberG: total('fiberG'),
  };
}

export const kcalText = (value: number | null) =>
  value === null ? common.noData : `${formatNumber(value)} ${common.kcal}`;

export const gramsText = (value: number | null) =>
  value === null ? common.noData : `${formatAmount(value)} ${common.grams}`;
