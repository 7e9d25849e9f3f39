import { mean } from '@/store/mean';
import type { InsightDay } from './insight-days';

/** The measured days that each period needs for a comparison. */
export const MIN_MEASURED_DAYS = 3;

export type InsightComparison = {
  /** Over the measured days only. */
  currentAverage: number | null;
  previousAverage: number | null;
  currentCount: number;
  previousCount: number;
  direction: 'more' | 'less' | 'same' | 'insufficient';
  absoluteChange: number | null;
};

function averageOf(days: readonly InsightDay[]) {
  const values = days.flatMap(({ value }) => value ?? []);
  return { count: values.length, mean: mean(values) };
}

export function compareInsightPeriods(
  currentDays: readonly InsightDay[],
  previousDays: readonly InsightDay[],
): InsightComparison {
  const current = averageOf(currentDays);
  const previous = averageOf(previousDays);
  const averages = {
    currentAverage: current.mean === null ? null : Math.round(current.mean),
    previousAverage: previous.mean === null ? null : Math.round(previous.mean),
    currentCount: current.count,
    previousCount: previous.count,
  };
  if (Math.min(current.count, previous.count) < MIN_MEASURED_DAYS) {
    return { ...averages, direction: 'insufficient', absoluteChange: null };
  }
  const change = Math.round((current.mean ?? 0) - (previous.mean ?? 0));
  const direction = change > 0 ? 'more' : change < 0 ? 'less' : 'same';
  return { ...averages, direction, absoluteChange: Math.abs(change) };
}
