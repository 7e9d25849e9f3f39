import { axisDate } from '@/screen/axis-dates';
import { diffDays } from '@/store/days';
import type { LabTrend } from '@/store/lab-trends';
import type { LinePoint } from '@/ui';

/** The chart's points, with a gap before values that are not comparable with the previous one. */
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
