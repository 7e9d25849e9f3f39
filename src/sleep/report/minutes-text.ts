import { counted } from '@/i18n/counted';
import { formatNumber } from '@/i18n/format';
import { nouns } from '@/i18n/he/counted';
import { roundTo } from '@/store/rounding';

/** With a decimal only where it tells something, so that one minute is written as one. */
export const minutesText = (minutes: number) =>
  formatNumber(minutes, Number.isInteger(roundTo(minutes, 1)) ? 0 : 1);

/** The same for a tile, which shows the unit smaller than the number. */
export function timeFigure(
  time: number,
  unit: 'minutes' | 'seconds' = 'minutes',
): { value: string; unit?: string } {
  const value = minutesText(time);
  return value === '1' ? { value: counted(1, unit) } : { value, unit: nouns[unit].many };
}
