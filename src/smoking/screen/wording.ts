import { fill } from '@/i18n/fill';
import { formatClock, formatNumber, ltr, twoDigits } from '@/i18n/format';
import { he } from '@/i18n/he';
import { minuteOfDayInZone } from '@/store/days';
import type { SmokingObservation, SmokingSuggestion } from '../smoking-observations';

const LAST_MINUTE = 1439;

/** Formats a minute of the day as a time. */
export const minuteLabel = (minute: number) => ltr(formatClock(Math.min(LAST_MINUTE, minute)));

/** With seconds, to tell apart two entries that were logged by pressing twice. */
export function entryTime(at: string, timeZone: string): string {
  const instant = new Date(at);
  // Seconds are the same in every time zone.
  const seconds = twoDigits(instant.getUTCSeconds());
  return ltr(`${formatClock(minuteOfDayInZone(instant, timeZone))}:${seconds}`);
}

/** `hours` are the names of the values that are hours of the day. */
function filledText(text: string, values: Record<string, number> = {}, hours: readonly string[]) {
  const texts = Object.entries(values).map(([name, value]) => {
    if (name === 'minute') return ['time', minuteLabel(value)];
    return [name, hours.includes(name) ? minuteLabel(value * 60) : formatNumber(value)];
  });
  return fill(text, Object.fromEntries(texts));
}

export const observationText = ({ key, values }: SmokingObservation) =>
  filledText(he.smoking.obs[key], values, ['from', 'to']);

export const suggestionText = ({ key, values }: SmokingSuggestion) =>
  filledText(he.smoking.sug[key], values, ['hour']);
