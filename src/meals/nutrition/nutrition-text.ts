import { formatNumber } from '@/i18n/format';
import { common } from '@/i18n/he/common';
import { NUTRIENTS, type Nutrient, type Nutrition } from '@/store/nutrients';
import { formatKnown } from '../amounts';

export const kcalText = (value: number | null) =>
  value === null ? common.noData : `${formatNumber(value)} ${common.kcal}`;

export const gramsText = (value: number | null) => formatKnown(value, common.grams);

export const nutrientText = (name: Nutrient, food: Nutrition) =>
  `${NUTRIENTS[name].label}: ${formatKnown(food[name], NUTRIENTS[name].unit)}`;

/** What is shown beside the energy where there is little room. */
export const MACROS = ['proteinG', 'carbsG', 'fatG'] as const satisfies readonly Nutrient[];

export const macroTexts = (food: Nutrition) => MACROS.map((name) => nutrientText(name, food));

const NO_BREAK = '\u00A0';

/** One after another; where the line ends, a number keeps its unit and the point stays behind. */
export const inLine = (parts: readonly string[]) =>
  parts.map((part) => part.replace(/(?<=\d) /g, NO_BREAK)).join(`${NO_BREAK}· `);
