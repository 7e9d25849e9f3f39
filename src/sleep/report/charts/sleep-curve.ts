import { clip, type Interval } from '@/sleep/intervals';
import { isNightWindow } from '@/sleep/measure/sleep-measurement';
import type { SleepStage } from '@/sleep/measure/sleep-stages';
import { roundTo } from '@/store/rounding';
import { chartTimeX } from '@/ui/charts/layout';
import { type CurvePath, curvePaths } from './curve';
import type { StageSegment } from './stage-segments';

/** The y of each stage. */
export type StageRows = Record<SleepStage, number>;

export function buildSleepCurvePaths(
  segments: readonly StageSegment[],
  totalMinutes: number,
  width: number,
  rows: StageRows,
  baseY: number,
): CurvePath[] {
  if (totalMinutes <= 0 || width <= 0) return [];
  const parts = segments.map(({ stage, from, to }) => ({
    from,
    to,
    y: stage === 'gap' ? null : rows[stage],
  }));
  return curvePaths(parts, { total: totalMinutes, width, baseY, bend: 0.38 });
}

/** The horizontal range of a cycle. Time runs from right to left, so `startX` is the larger one. */
export type CycleBand = { startX: number; endX: number; centerX: number };

export function buildCycleBands(
  cycles: readonly Interval[],
  startAt: number,
  endAt: number,
  width: number,
): CycleBand[] {
  if (!isNightWindow({ startAt, endAt }) || !(width > 0)) return [];
  const xOf = (t: number) => chartTimeX(t, startAt, endAt, width, 0);
  return clip(cycles, { startT: startAt, endT: endAt }).map(({ startT, endT }) => {
    const startX = xOf(startT);
    const endX = xOf(endT);
    return {
      startX: roundTo(startX, 2),
      endX: roundTo(endX, 2),
      centerX: roundTo((startX + endX) / 2, 2),
    };
  });
}
