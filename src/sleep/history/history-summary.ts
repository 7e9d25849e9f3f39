import { MINUTE_MS } from '@/platform/time-units';
import { addDays, type DateKey } from '@/store/days';
import { mean } from '@/store/mean';
import { minuteOf } from '../measure/observed-motion';
import type { SleepMeasurement } from '../measure/sleep-measurement';
import type { SleepNight } from '../to-sleep-night';

export type HistoryPeriod = 7 | 30;

export type HistoryNight = {
  night: SleepNight;
  measurement: SleepMeasurement;
  /** Whether the night has a usable sleep estimate. */
  isUsable: boolean;
  /** Estimated from motion and sound together, which needs no sleep estimate. */
  restMinutes: number | null;
};

const DAY_MINUTES = 1440;

const roundedMean = (values: readonly (number | null)[]) => {
  const average = mean(values.filter((value) => value !== null));
  return average === null ? null : Math.round(average);
};

const averageHours = (minutes: readonly number[]) => {
  const average = mean(minutes);
  return average === null ? null : Math.round(average / 6) / 10;
};

const trackedAmong = (nights: readonly HistoryNight[]) =>
  nights.filter(({ night }) => night.timeInBedMinutes > 0 && night.timeInBedMinutes <= DAY_MINUTES);

const usableAmong = (nights: readonly HistoryNight[]) => nights.filter(({ isUsable }) => isUsable);

/** The averages of the nights with a usable sleep estimate. */
export function summarizeSleepHistory(nights: readonly HistoryNight[]) {
  const usable = usableAmong(nights).map(({ night }) => night);
  return {
    recordedNights: nights.length,
    analyzableNights: usable.length,
    averageSleepMinutes: roundedMean(usable.map((night) => night.asleepMinutes)),
    averageLatencyMinutes: roundedMean(usable.map((night) => night.sleepLatencyMinutes)),
    averageCycles: roundedMean(usable.map((night) => night.cycleCount)),
  };
}

/** The averages of what the phone measured, whether or not sleep could be estimated. */
export function summarizeObservedSleepHistory(
  nights: readonly HistoryNight[],
  audioDates: readonly DateKey[],
) {
  const tracked = trackedAmong(nights);
  const measurements = tracked.map(({ measurement }) => measurement);
  const measured = measurements.filter(({ measuredMinutes }) => measuredMinutes > 0);
  const share = mean(measurements.map(({ measuredMinutes }) => measuredMinutes));
  const span = mean(measurements.map(({ spanMinutes }) => spanMinutes));
  return {
    averageTrackingMinutes: roundedMean(tracked.map(({ night }) => night.timeInBedMinutes)),
    averageMovementMinutes: roundedMean(measured.map(({ motionMinutes }) => motionMinutes)),
    measuredCoveragePercent:
      share === null || !span ? null : Math.min(100, Math.round((share / span) * 100)),
    audioNights: new Set(audioDates).size,
  };
}

export function summarizeCombinedRestHistory(nights: readonly HistoryNight[]) {
  const minutes = nights.flatMap(({ restMinutes }) => restMinutes ?? []);
  return { restNights: minutes.length, averageRestMinutes: roundedMean(minutes) };
}

/** A week by days or 30 days by weeks, the newest first. The oldest of these weeks has two days. */
function barsOf(nights: readonly HistoryNight[], today: DateKey, period: HistoryPeriod) {
  const length = period === 7 ? 1 : 7;
  return Array.from({ length: Math.ceil(period / length) }, (_, index) => {
    const newest = index * length;
    const to = addDays(today, -newest);
    const from = addDays(today, -Math.min(period, newest + length) + 1);
    const within = nights.filter(({ night }) => from <= night.date && night.date <= to);
    return { range: { key: from, from, to }, within };
  });
}

export function sleepHistoryTrend(
  nights: readonly HistoryNight[],
  today: DateKey,
  period: HistoryPeriod,
) {
  return barsOf(usableAmong(nights), today, period).map(({ range, within }) => ({
    ...range,
    averageHours: averageHours(within.map(({ night }) => night.asleepMinutes)),
  }));
}

export function observedSleepHistoryTrend(
  nights: readonly HistoryNight[],
  today: DateKey,
  period: HistoryPeriod,
) {
  return barsOf(trackedAmong(nights), today, period).map(({ range, within }) => ({
    ...range,
    averageTrackingHours: averageHours(within.map(({ night }) => night.timeInBedMinutes)),
  }));
}

const MAX_BUCKETS = 40;

/**
 * How much of each part of a night was measured, from 0 to 1; the night is cut into equal parts.
 * Not used by a screen yet.
 */
export function nightCoverageBuckets(
  epochs: readonly { t: number }[],
  start: number,
  end: number,
  count = 20,
): number[] {
  const length = Math.max(1, Math.min(MAX_BUCKETS, Math.floor(count)));
  if (!(end - start > 0 && end - start < Number.POSITIVE_INFINITY)) return Array(length).fill(0);
  const within = epochs.filter(({ t }) => t >= start && t < end);
  const measured = [...new Set(within.map(({ t }) => minuteOf(t)))];
  const edge = (index: number) => Math.ceil((start + ((end - start) * index) / length) / MINUTE_MS);
  return Array.from({ length }, (_, index) => {
    const [from, to] = [edge(index), edge(index + 1)];
    return (
      measured.filter((minute) => minute >= from && minute < to).length / Math.max(1, to - from)
    );
  });
}
