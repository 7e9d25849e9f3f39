import { axisDates } from '@/screen/axis-dates';
import { diffDays } from '@/store/days';
import type { LabTrend } from '@/store/lab-trends';
import type { LinePoint } from '@/ui';

/** Spaced as the days were; no line leads to a value that cannot be compared with the one before. */
export function trendPoints({ points }: LabTrend): LinePoint[] {
  const [first, last] = [points[0], points.at(-1)];
  if (!first || !last) return [];
  const label = axisDates(first.sampledAt, last.sampledAt);
  return points.map(({ resultId, sampledAt, value, comparable }, index) => ({
    key: resultId,
    t: diffDays(first.sampledAt, sampledAt),
    value,
    breakBefore: index > 0 && !comparable,
    label: label(sampledAt),
  }));
}
