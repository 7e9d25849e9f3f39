import { formatTenths } from '@/i18n/format';
import { common } from '@/i18n/he/common';
import { isMeasured, MEAL_LIMITS } from '@/store/meal-rules';
import { roundTo } from '@/store/rounding';
import type { MealItemRow } from '@/store/tables/meals';

/** Formats a value with its unit. An unknown value is "no data", never 0. */
export const formatWithUnit = (value: number | null, unit: string) =>
  value === null ? common.noData : `${formatTenths(value)} ${unit}`;

/** Whether a number field accepts the text: digits with at most one decimal point or comma. */
export const isDecimalDraft = (text: string) => /^\d*(?:[.,]\d*)?$/.test(text);

const THOUSANDS = /^[1-9]\d{0,2},\d{3}$/;

/**
 * Null if the text is empty, and NaN if it is not a number. Accepts a decimal comma; "1,250" is 1250,
 * except for a count.
 */
export function parseMealDecimalDraft(text: string, isCount = false): number | null {
  if (text.trim() === '') return null;
  const value = Number(text.replace(',', !isCount && THOUSANDS.test(text) ? '' : '.'));
  return Number.isFinite(value) ? value : Number.NaN;
}

export const isMealAmount = (value: number | null): value is number =>
  value !== null && value > 0 && value <= MEAL_LIMITS.amount;

/** An amount after a press of plus or minus. From `least`, plus counts from 0, to undo a minus. */
export function steppedAmount(amount: number, step: number, least: number): number {
  const start = step > 0 && amount <= least ? 0 : amount;
  return Math.min(MEAL_LIMITS.amount, Math.max(least, roundTo(start + step, 3)));
}

/** The same for an item of a meal. `portionStep` applies to units other than g and ml. */
export function mealAmountStep(
  { amount, unit }: Pick<MealItemRow, 'amount' | 'unit'>,
  direction: 1 | -1,
  portionStep: number,
): number {
  const [step, least] = isMeasured(unit) ? [10, 1] : [portionStep, 0.1];
  return steppedAmount(amount, direction * step, Math.min(amount, least));
}
