import { formatNumber, formatSigned } from '@/i18n/format';
import { common } from '@/i18n/he/common';
import { isBodyWeight } from '@/store/weight';

/**
 * Formats and parses weights. The database stores kilograms; a conversion to another unit belongs
 * here, and nowhere else.
 */
export const WEIGHT_UNIT = common.kg;

export const formatWeightNumber = (kilograms: number) => formatNumber(kilograms, 1);

export const formatWeight = (kilograms: number) =>
  `${formatWeightNumber(kilograms)} ${WEIGHT_UNIT}`;

export const formatWeightChange = (kilograms: number) =>
  `${formatSigned(kilograms, 1)} ${WEIGHT_UNIT}`;

/** The initial text of an input field. */
export const typedWeight = (kilograms: number) => String(kilograms);

/** Parses an input, in kilograms. Null if it is not a valid weight. */
export function parseWeightInput(typed: string): number | null {
  const text = typed.trim().replace(',', '.');
  if (!/^\d{1,3}(\.\d{1,2})?$/.test(text)) return null;
  const kilograms = Number(text);
  return isBodyWeight(kilograms) ? kilograms : null;
}
