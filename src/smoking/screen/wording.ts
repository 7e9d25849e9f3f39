import { fill } from '@/i18n/fill';
import { formatClock, formatTenths, ltr, twoDigits } from '@/i18n/format';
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

function filledText(
  text: string,
  { numbers = {}, times = {} }: SmokingObservation | SmokingSuggestion,
) {
  return fill(text, {
    ...Object.fromEntries(Object.entries(numbers).map(([key, n]) => [key, formatTenths(n)])),
    ...Object.fromEntries(Object.entries(times).map(([key, m]) => [key, minuteLabel(m)])),
  });
}

export const observationText = (observation: SmokingObservation) =>
  filledText(he.smoking.obs[observation.key], observation);

export const suggestionText = (suggestion: SmokingSuggestion) =>
  filledText(he.smoking.sug[suggestion.key], suggestion);
