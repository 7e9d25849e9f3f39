import { counted } from '@/i18n/counted';
import { formatNumber } from '@/i18n/format';
import { nouns } from '@/i18n/he/counted';

/** Measured minutes, with one decimal. */
export const minutesText = (minutes: number) => formatNumber(minutes, 1);

type Figure = { value: string; unit?: string };

/** The same for a tile, which takes the unit separately. */
export const minutesFigure = (minutes: number): Figure => ({
  value: minutesText(minutes),
  unit: nouns.minutes.many,
});

/** Whole minutes or seconds for a tile. A single one is written in words, which contain the unit. */
export function timeFigure(time: number, unit: 'minutes' | 'seconds' = 'minutes'): Figure {
  const value = formatNumber(time);
  return value === '1' ? { value: counted(1, unit) } : { value, unit: nouns[unit].many };
}
