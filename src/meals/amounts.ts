import { formatNumber } from '@/i18n/format';
import { common } from '@/i18n/he/common';
import { MEAL_LIMITS } from '@/store/meal-rules';
import { roundTo } from '@/store/rounding';
import type { MealItemRow } from '@/store/tables/meals';

/** How amounts and nutrients are written everywhere: to a tenth, and whole ones without it. */
export function formatAmount(value: number): string {
  const tenths = roundTo(value, 1);
  return formatNumber(tenths, Number.isInteger(tenths) ? 0 : 1);
}

/** The same with its unit. What nobody knows says so, and is never zero. */
export const formatKnown = (value: number | null, unit: string) =>
  value === null ? common.noData : `${formatAmount(value)} ${unit}`;

/** What a number field takes while somebody types: digits, and one point or comma among them. */
export const isDecimalDraft = (text: string) => /^\d*(?:[.,]\d*)?$/.test(text);

/** Null when the text says no number; a comma is a point. */
export function parseMealDecimalDraft(text: string): number | null {
  const value = text.trim() === '' ? Number.NaN : Number(text.replace(',', '.'));
  return Number.isFinite(value) ? value : null;
}

export const isMealAmount = (value: number | null): value is number =>
  value !== null && value > 0 && value <= MEAL_LIMITS.amount;

/** After the plus or the minus beside an amount; what is neither weighed nor poured has its own step. */
export function mealAmountStep(
  { amount, unit }: Pick<MealItemRow, 'amount' | 'unit'>,
  direction: 1 | -1,
  portionStep: number,
): number {
  const isMeasured = unit === 'g' || unit === 'ml';
  const stepped = roundTo(amount + direction * (isMeasured ? 10 : portionStep), 3);
  const smallest = Math.min(amount, isMeasured ? 1 : 0.1);
  return Math.min(MEAL_LIMITS.amount, Math.max(smallest, stepped));
}
