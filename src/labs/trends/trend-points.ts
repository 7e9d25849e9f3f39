import { axisDate } from '@/screen/axis-dates';
import { diffDays } from '@/store/days';
import type { LabTrend } from '@/store/lab-trends';
import type { LinePoint } from '@/ui';

/**
 * Spaced as the days were; no line leads to a value that cannot be compared with the one before.
 */
export function trendPoints({ points }: LabTrend): LinePoint[] {
  const [first] = points;
  if (!first) return [];
  return points.map(({ resultId, sampledAt, value, comparable }, index) => ({
    key: resultId,
    t: diffDays(first.sampledAt, sampledAt),
    value,
    breakBefore: index > 0 && !comparable,
    label: axisDate(sampledAt),
  }));
}
