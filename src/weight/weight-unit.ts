import { formatNumber, formatSigned } from '@/i18n/format';
import { common } from '@/i18n/he/common';
import { isBodyWeight } from '@/store/weight';

/**
 * How a weight is written, and read where somebody types it. The record keeps kilograms: another
 * unit is converted here, and nowhere else.
 */
export const WEIGHT_UNIT = common.kg;

export const formatWeightNumber = (kilograms: number) => formatNumber(kilograms, 1);

export const formatWeight = (kilograms: number) =>
  `${formatWeightNumber(kilograms)} ${WEIGHT_UNIT}`;

export const formatWeightChange = (kilograms: number) =>
  `${formatSigned(kilograms, 1)} ${WEIGHT_UNIT}`;

/** As it would have been typed, for a field to begin with. */
export const typedWeight = (kilograms: number) => String(kilograms);

/** What somebody typed, in kilograms; null when it is no weight. */
export function parseWeightInput(typed: string): number | null {
  const text = typed.trim().replace(',', '.');
  if (!/^\d{1,3}(\.\d{1,2})?$/.test(text)) return null;
  const kilograms = Number(text);
  return isBodyWeight(kilograms) ? kilograms : null;
}
