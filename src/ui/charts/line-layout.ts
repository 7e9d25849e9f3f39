import { CHART_WIDTH, type ChartDirection, chartTimeX } from './layout';

export type LinePoint = {
  key: string;
  /** The position on the time axis, in any unit. */
  t: number;
  value: number;
  label?: string;
  /** Leaves a gap in the line before this point. */
  breakBefore?: boolean;
};

export type ReferenceBand = { low?: number; high?: number };

type PlacedPoint = LinePoint & { x: number; y: number };

type LineChartLayout = {
  points: PlacedPoint[];
  /** The points that get a dot. */
  dots: PlacedPoint[];
  /** Each stretch without a gap, as an SVG path. */
  segments: string[];
  band: { y: number; height: number } | null;
};

/** With more points than this, dots would overlap and hide the line. */
const MAX_DOTS = 31;

/** All points; if there are too many, only the last one and those without a line to a neighbour. */
function dotsOf(points: readonly PlacedPoint[]): PlacedPoint[] {
  if (points.length <= MAX_DOTS) return [...points];
  return points.filter(({ breakBefore }, index) => {
    const next = points[index + 1];
    return !next || ((breakBefore || index === 0) && next.breakBefore);
  });
}

export function lineChartLayout(
  points: readonly LinePoint[],
  height: number,
  direction: ChartDirection = 'rtl',
  { low, high }: ReferenceBand = {},
): LineChartLayout {
  const values = points.map((point) => point.value);
  const lowest = Math.min(...values, low ?? Number.POSITIVE_INFINITY);
  const highest = Math.max(...values, high ?? Number.NEGATIVE_INFINITY);
  const room = 0.15 * (highest - lowest || 1);
  const bottom = lowest - room;
  const top = highest + room;
  const y = (value: number) => 12 + (1 - (value - bottom) / (top - bottom)) * (height - 32);

  const times = points.map((point) => point.t);
  const earliest = Math.min(...times);
  const latest = Math.max(...times);
  const placed = points.map((point) => ({
    ...point,
    x: chartTimeX(point.t, earliest, latest, CHART_WIDTH, 18, direction),
    y: y(point.value),
  }));

  const segments: string[] = [];
  for (const { x, y, breakBefore } of placed) {
    const current = segments.at(-1);
    if (current === undefined || breakBefore) segments.push(`M ${x} ${y}`);
    else segments[segments.length - 1] = `${current} L ${x} ${y}`;
  }

  const band =
    low === undefined || high === undefined
      ? null
      : { y: y(high), height: Math.max(2, y(low) - y(high)) };
  return { points: placed, dots: dotsOf(placed), segments, band };
}
