import { formatNumber } from '@/i18n/format';
import { common } from '@/i18n/he/common';
import { journal } from '@/i18n/he/journal';
import type { MealItemRow } from '@/store/tables/meals';
import { formatKnown } from '../amounts';

/** What is known of a food, in the order in which it is shown. */
export const NUTRIENTS = ['kcal', 'proteinG', 'carbsG', 'fatG', 'fiberG'] as const;
export type Nutrient = (typeof NUTRIENTS)[number];

/** Null is what nobody knows. */
export type Nutrition = Pick<MealItemRow, Nutrient>;

export const hasMissingNutrition = (item: Nutrition) =>
  NUTRIENTS.some((nutrient) => item[nutrient] === null);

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

export const gramsText = (value: number | null) => formatKnown(value, common.grams);

const NO_BREAK = '\u00A0';

/** One after another; where the line ends, a number keeps its unit and the point stays behind. */
export const inLine = (parts: readonly string[]) =>
  parts.map((part) => part.replace(/(?<=\d) /g, NO_BREAK)).join(`${NO_BREAK}· `);

/** The energy apart, which mostly stands larger. */
export const macrosOf = ({ proteinG, carbsG, fatG }: Nutrition) => [
  `${journal.protein}: ${gramsText(proteinG)}`,
  `${journal.carbs}: ${gramsText(carbsG)}`,
  `${journal.fat}: ${gramsText(fatG)}`,
];
