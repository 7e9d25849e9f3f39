import type { Strings } from '@/i18n/he';
import { roundTo } from '@/store/rounding';
import type { SmokingSummary } from './smoking-summary';

const DAYS_FOR_A_PATTERN = 3;
/** A smaller difference of the daily average is no change. */
const CHANGE = 0.5;
/** A first cigarette before it is early. */
const EARLY_MINUTE = 480;
const SHORT_GAP = 60;
const STRETCH = 15;

/** A text of the dictionary, and the values that are filled in. */
type FilledText<Key> = {
  key: Key;
  numbers?: Record<string, number>;
  /** In minutes from midnight on. */
  times?: Record<string, number>;
};
export type SmokingObservation = FilledText<keyof Strings['smoking']['obs']>;
export type SmokingSuggestion = FilledText<keyof Strings['smoking']['sug']>;

/** Facts only; none of them is a judgement. */
export function smokingObservations(
  summary: SmokingSummary,
  previous: SmokingSummary,
): SmokingObservation[] {
  const { knownDays, peakHours, byHour, total, gaps, averageFirstMinute, smokeFreeDays } = summary;
  if (knownDays < DAYS_FOR_A_PATTERN) {
    return [{ key: 'notEnoughData', numbers: { have: knownDays } }];
  }
  const found: SmokingObservation[] = [];
  const [peak] = peakHours;
  // Hours apart from each other are no time of day.
  const isWindow = peakHours.every((hour, index) => hour === (peak ?? 0) + index);
  const inWindow = peakHours.reduce((sum, hour) => sum + (byHour[hour] ?? 0), 0);
  if (peak !== undefined && isWindow && peakHours.length <= 3 && inWindow > total / 2) {
    found.push({ key: 'peakWindow', times: { from: peak * 60 } });
  }
  if (gaps.averageMinutes !== null) {
    found.push({ key: 'averageGap', numbers: { minutes: Math.round(gaps.averageMinutes) } });
  }
  if (gaps.longestMinutes !== null) {
    found.push({ key: 'longestGap', numbers: { minutes: Math.round(gaps.longestMinutes) } });
  }
  if (averageFirstMinute !== null) {
    found.push({ key: 'firstOfDay', times: { time: averageFirstMinute } });
  }
  if (smokeFreeDays > 0) found.push({ key: 'smokeFreeDays', numbers: { days: smokeFreeDays } });
  return [...found, ...trend(summary, previous)];
}

function trend(summary: SmokingSummary, previous: SmokingSummary): SmokingObservation[] {
  const [now, before] = [summary.dailyAverage, previous.dailyAverage];
  if (previous.knownDays < DAYS_FOR_A_PATTERN || now === null || before === null) return [];
  const difference = now - before;
  if (Math.abs(difference) < CHANGE) return [{ key: 'trendFlat' }];
  const delta = roundTo(Math.abs(difference), 1);
  return [{ key: difference < 0 ? 'trendDown' : 'trendUp', numbers: { delta } }];
}

/** One thing to try: whatever moves most easily. */
export function nextSuggestion(summary: SmokingSummary): SmokingSuggestion | null {
  const { knownDays, peakHours, averageFirstMinute, dailyAverage, gaps } = summary;
  if (knownDays < DAYS_FOR_A_PATTERN) return knownDays > 0 ? { key: 'markSmokeFree' } : null;

  const [peak] = peakHours;
  if (peak !== undefined && peakHours.length <= 2) {
    return { key: 'trimPeak', times: { hour: peak * 60 } };
  }
  if (averageFirstMinute !== null && averageFirstMinute < EARLY_MINUTE) {
    return { key: 'delayFirst', times: { time: averageFirstMinute } };
  }
  if (gaps.averageMinutes !== null && gaps.averageMinutes < SHORT_GAP) {
    const from = Math.round(gaps.averageMinutes);
    return { key: 'stretchGap', numbers: { from, to: from + STRETCH } };
  }
  if (dailyAverage === null || dailyAverage < 1) return null;
  return { key: 'oneFewer', numbers: { from: Math.round(dailyAverage) } };
}
