import type { ChartUnits } from '@/ui/charts/layout';

/** A night is drawn from its end at 0 to its start at this width, and stretched to the room there is. */
export const NIGHT_WIDTH = 274;

/** Beside it, at the left and at the right. */
export const MARGIN = { end: 14, start: 6 };

export const NIGHT_UNITS: ChartUnits = {
  width: MARGIN.end + NIGHT_WIDTH + MARGIN.start,
  narrowest: 0.7,
};

/** Where a label or a mark stands that belongs to a place in the night. */
export const onChart = (x: number) => MARGIN.end + x;

/** The style of something so many pixels wide, in the middle of which that place lies. */
export const centredAt = (x: number, width: number) => ({
  position: 'absolute' as const,
  end: `${(onChart(x) / NIGHT_UNITS.width) * 100}%` as const,
  marginEnd: -width / 2,
  width,
});
