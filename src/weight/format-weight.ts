/*
 * Formats weights, and changes of weight with their sign, and adds the unit.
 */
import { formatNumber, formatSigned } from '@/i18n/format';
import { common } from '@/i18n/he/common';

export const formatWeight = (kilograms: number) => `${formatNumber(kilograms, 1)} ${common.kg}`;

export const formatWeightChange = (kilograms: number) =>
  `${formatSigned(kilograms, 1)} ${common.kg}`;
