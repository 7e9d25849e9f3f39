import { formatTenths } from '@/i18n/format';
import { common } from '@/i18n/he/common';
import { MEAL_LIMITS } from '@/store/meal-rules';
import { roundTo } from '@/store/rounding';
import type { MealItemRow } from '@/store/tables/meals';

/** Formats a value with its unit. An unknown value is "no data", never 0. */
export const formatWithUnit = (value: number | null, unit: string) =>
  value === null ? common.noData : `${formatTenths(value)} ${unit}`;

/** Whether a number field accepts the text: digits with at most one decimal point or comma. */
export const isDecimalDraft = (text: string) => /^\d*(?:[.,]\d*)?$/.test(text);

/** Null if the text is empty, and NaN if it is not a number. Accepts a decimal comma. */
export function parseMealDecimalDraft(text: string): number | null {
  if (text.trim() === '') return null;
  const value = Number(text.replace(',', '.'));
  return Number.isFinite(value) ? value : Number.NaN;
}

export const isMealAmount = (value: number | null): value is number =>
  value !== null && value > 0 && value <= MEAL_LIMITS.amount;

/** The amount after a press of plus or minus. `portionStep` applies to units other than g and ml. */
export function mealAmountStep(
  { amount, unit }: Pick<MealItemRow, 'amount' | 'unit'>,
  direction: 1 | -1,
  portionStep: number,
): number {
  const isMeasured = unit === 'g' || unit === 'ml';
  const stepped = roundTo(amount + direction * (isMeasured ? 10 : portionStep), 3);
  const minimum = Math.min(amount, isMeasured ? 1 : 0.1);
  return Math.min(MEAL_LIMITS.amount, Math.max(minimum, stepped));
}
