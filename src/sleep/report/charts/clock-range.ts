import { fill } from '@/i18n/fill';
import { ltr } from '@/i18n/format';

/** Formats an instant in ms as hours and minutes in the owner's time zone. */
export type FormatClock = (instant: number) => string;

/** Fills the places "{from}" and "{to}" of a text with times of day. */
export const clockRange = (text: string, formatClock: FormatClock, from: number, to: number) =>
  fill(text, { from: ltr(formatClock(from)), to: ltr(formatClock(to)) });
