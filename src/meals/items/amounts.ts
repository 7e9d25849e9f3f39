import { MEAL_LIMITS } from '@/store/meal-rules';
import { roundTo } from '@/store/rounding';
import { MEAL_UNITS } from '@/store/row-words';
import type { MealItemRow } from '@/store/tables/meals';
import type { Nutrient, Nutrition } from './nutrients';

export const isMealAmount = (value: number | null | undefined): value is number =>
  value != null && value > 0 && value <= MEAL_LIMITS.amount;

export const isMealNutrient = (nutrient: Nutrient, value: number | null) =>
  value === null || (value >= 0 && value <= MEAL_LIMITS[nutrient]);

const isMealItem = ({ name, amount, unit }: Pick<MealItemRow, 'name' | 'amount' | 'unit'>) =>
  name.trim().length >= 1 &&
  name.trim().length <= MEAL_LIMITS.nameLength &&
  isMealAmount(amount) &&
  MEAL_UNITS.includes(unit);

/** Whether these can be the items of a meal. */
export const areMealItems = (items: readonly Pick<MealItemRow, 'name' | 'amount' | 'unit'>[]) =>
  items.length >= 1 && items.length <= MEAL_LIMITS.items && items.every(isMealItem);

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

/** After the plus or the minus beside an amount; what is neither weighed nor poured has its own step. */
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
