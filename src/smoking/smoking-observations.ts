import type { Strings } from '@/i18n/he';
import { roundTo } from '@/store/rounding';
import type { SmokingSummary } from './smoking-summary';

const MIN_KNOWN_DAYS = 3;
/** A smaller difference between two daily averages counts as no change. */
const MIN_CHANGE = 0.5;
/** The first cigarette of a day is early before this minute of the day. */
const EARLY_MINUTE = 480;
const SHORT_GAP_MINUTES = 60;
const STRETCH_MINUTES = 15;

/** The key of a text, and the values for its places: numbers, hours, or a `minute` of the day. */
type FilledText<Key> = { key: Key; values?: Record<string, number> };
export type SmokingObservation = FilledText<keyof Strings['smoking']['obs']>;
export type SmokingSuggestion = FilledText<keyof Strings['smoking']['sug']>;

/** Neutral facts about the period. `latest` is the one to compare with the previous. */
export function smokingObservations(
  summary: SmokingSummary,
  previous: SmokingSummary,
  latest = summary,
): SmokingObservation[] {
  const { knownDays, gaps, averageFirstMinute, smokeFreeDays } = summary;
  if (knownDays < MIN_KNOWN_DAYS) {
    return [{ key: 'notEnoughData', values: { have: knownDays, need: MIN_KNOWN_DAYS } }];
  }
  const found = peakWindow(summary);
  if (gaps.averageMinutes !== null) {
    found.push({ key: 'averageGap', values: { minutes: Math.round(gaps.averageMinutes) } });
  }
  if (gaps.longestMinutes !== null) {
    found.push({ key: 'longestGap', values: { minutes: Math.round(gaps.longestMinutes) } });
  }
  if (averageFirstMinute !== null) {
    found.push({ key: 'firstOfDay', values: { minute: Math.round(averageFirstMinute) } });
  }
  if (smokeFreeDays > 0) found.push({ key: 'smokeFreeDays', values: { days: smokeFreeDays } });
  return [...found, ...trend(latest, previous)];
}

/** Said only if more than half were smoked in the first peak hour and the hours before and after it. */
function peakWindow({ peakHours, byHour, total }: SmokingSummary): SmokingObservation[] {
  const [from] = peakHours;
  if (from === undefined || peakHours.length > 3) return [];
  // The hours 23 and 0 are neighbours.
  const around = byHour.filter(({ hour }) => (hour - from + 25) % 24 <= 2);
  const smoked = around.reduce((sum, { count }) => sum + count, 0);
  if (smoked <= total / 2) return [];
  return [{ key: 'peakWindow', values: { from, to: peakHours.at(-1) ?? from } }];
}

function trend(latest: SmokingSummary, previous: SmokingSummary): SmokingObservation[] {
  const [now, before] = [latest.dailyAverage, previous.dailyAverage];
  const knownDays = Math.min(latest.knownDays, previous.knownDays);
  if (knownDays < MIN_KNOWN_DAYS || now === null || before === null) return [];
  const difference = now - before;
  if (Math.abs(difference) < MIN_CHANGE) return [{ key: 'trendFlat' }];
  const delta = roundTo(Math.abs(difference), 1);
  return [{ key: difference < 0 ? 'trendDown' : 'trendUp', values: { delta } }];
}

/** The first suggestion that fits, the easiest one first. */
export function nextSuggestion(summary: SmokingSummary): SmokingSuggestion | null {
  const { days, knownDays, peakHours, averageFirstMinute, dailyAverage, gaps } = summary;
  if (knownDays < MIN_KNOWN_DAYS) return knownDays > 0 ? { key: 'markSmokeFree' } : null;
  // Whoever may have stopped isn't told when to smoke the next one.
  const lastDays = days.filter(({ known }) => known).slice(-2);
  if (lastDays.every(({ count }) => count === 0)) return null;

  const [peak] = peakHours;
  if (peak !== undefined && peakHours.length <= 2) {
    return { key: 'trimPeak', values: { hour: peak } };
  }
  if (averageFirstMinute !== null && averageFirstMinute < EARLY_MINUTE) {
    return { key: 'delayFirst', values: { minute: Math.round(averageFirstMinute) } };
  }
  if (gaps.averageMinutes !== null && gaps.averageMinutes < SHORT_GAP_MINUTES) {
    const from = Math.round(gaps.averageMinutes);
    return { key: 'stretchGap', values: { from, to: from + STRETCH_MINUTES } };
  }
  if (dailyAverage === null || dailyAverage < 1) return null;
  return { key: 'oneFewer', values: { from: Math.round(dailyAverage) } };
}
