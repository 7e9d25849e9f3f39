import type { ChartUnits } from '@/ui/charts/layout';

/** The width of a night in SVG units. It starts at this x and ends at 0, on the left. */
export const NIGHT_WIDTH = 274;

/** The space beside the night: `end` is on the left, `start` on the right. */
export const MARGIN = { end: 14, start: 6 };

export const NIGHT_UNITS: ChartUnits = {
  width: MARGIN.end + NIGHT_WIDTH + MARGIN.start,
  narrowest: 0.7,
};

/** Converts an x of the night to an x of the whole chart, with its margins. */
export const onChart = (x: number) => MARGIN.end + x;

/** The style that centres a view on an x of the night. Its `width` is in pixels. */
export const centredAt = (x: number, width: number) => ({
  position: 'absolute' as const,
  end: `${(onChart(x) / NIGHT_UNITS.width) * 100}%` as const,
  marginEnd: -width / 2,
  width,
});
