import { counted } from '@/i18n/counted';
import { formatNumber } from '@/i18n/format';
import { nouns } from '@/i18n/he/counted';

/** What was measured, to the tenth. */
export const minutesText = (minutes: number) => formatNumber(minutes, 1);

type Figure = { value: string; unit?: string };

/** The same for a tile, which shows the unit smaller than the number. */
export const minutesFigure = (minutes: number): Figure => ({
  value: minutesText(minutes),
  unit: nouns.minutes.many,
});

/** A whole number of them; one is written as a word. */
export function timeFigure(time: number, unit: 'minutes' | 'seconds' = 'minutes'): Figure {
  const value = formatNumber(time);
  return value === '1' ? { value: counted(1, unit) } : { value, unit: nouns[unit].many };
}
