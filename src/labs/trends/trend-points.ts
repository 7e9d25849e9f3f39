import { axisDate } from '@/screen/axis-dates';
import { diffDays } from '@/store/days';
import type { LabTrend } from '@/store/lab-trends';
import type { LinePoint } from '@/ui';

/** The chart's points, with a gap before values that are not comparable with the previous one. */
export function trendPoints({ points }: LabTrend): LinePoint[] {
  const [first, last] = [points[0], points.at(-1)];
  if (!first || !last) return [];
  const shownDays = diffDays(first.sampledAt, last.sampledAt);
  return points.map(({ resultId, sampledAt, value, comparable }, index) => ({
    key: resultId,
    t: diffDays(first.sampledAt, sampledAt),
    value,
    breakBefore: index > 0 && !comparable,
    label: axisDate(sampledAt, shownDays),
  }));
}
