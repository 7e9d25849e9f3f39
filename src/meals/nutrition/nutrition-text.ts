import { formatNumber } from '@/i18n/format';
import { common } from '@/i18n/he/common';
import { NUTRIENTS, type Nutrient, type Nutrition } from '@/store/nutrients';
import { formatWithUnit } from '../amounts';

export const kcalText = (value: number | null) =>
  value === null ? common.noData : `${formatNumber(value)} ${common.kcal}`;

export const gramsText = (value: number | null) => formatWithUnit(value, common.grams);

export const nutrientText = (name: Nutrient, food: Nutrition) =>
  `${NUTRIENTS[name].label}: ${formatWithUnit(food[name], NUTRIENTS[name].unit)}`;

/** The nutrients that are shown beside the energy in short lists. */
export const MACROS = ['proteinG', 'carbsG', 'fatG'] as const satisfies readonly Nutrient[];

export const macroTexts = (food: Nutrition) => MACROS.map((name) => nutrientText(name, food));

const NO_BREAK_SPACE = '\u00A0';

/** Joins texts with " · ". Lines break only after a dot, and never between a number and its unit. */
export const inLine = (parts: readonly string[]) =>
  parts.map((part) => part.replace(/(?<=\d) /g, NO_BREAK_SPACE)).join(`${NO_BREAK_SPACE}· `);
