import { fill } from '@/i18n/fill';
import { ltr } from '@/i18n/format';

/** The clock of the night's owner, in hours and minutes. */
export type FormatClock = (instant: number) => string;

/** A text with the places "{from}" and "{to}". */
export const clockRange = (text: string, formatClock: FormatClock, from: number, to: number) =>
  fill(text, { from: ltr(formatClock(from)), to: ltr(formatClock(to)) });
