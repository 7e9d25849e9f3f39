/** The width of charts in their own units. */
export const CHART_WIDTH = 320;

/**
 * A drawing's width in units, and the pixels per unit on the narrowest phone, to fit labels there.
 */
export type ChartUnits = { width: number; narrowest: number };

export const CHART_UNITS: ChartUnits = { width: CHART_WIDTH, narrowest: 0.85 };

/** The direction of the time axis. */
export type ChartDirection = 'rtl' | 'ltr';

type BarChartLayout = {
  barWidth: number;
  /** The left edge of a bar. */
  x: (bar: number) => number;
  /** The middle of the text under a bar. */
  labelX: (bar: number) => number;
  showLabel: (bar: number) => boolean;
};

export function barChartLayout(
  count: number,
  width = CHART_WIDTH,
  direction: ChartDirection = 'rtl',
): BarChartLayout {
  const bars = Math.max(1, Math.floor(count));
  const slot = width / bars;
  const gap = Math.min(8, 0.28 * slot);
  // Only about seven labels fit side by side.
  const labelStep = Math.ceil(bars / 7);
  const slotStart = (bar: number) => (direction === 'ltr' ? slot * bar : width - slot * (bar + 1));
  return {
    barWidth: slot - gap,
    x: (bar) => slotStart(bar) + gap / 2,
    labelX: (bar) => Math.min(width - 12, Math.max(12, slotStart(bar) + slot / 2)),
    showLabel: (bar) => bar % labelStep === 0 || bar === bars - 1,
  };
}

/** Drops overlapping labels, starting from the last one, which is always kept. */
export function withoutOverlap<Label extends { text: string; x: number }>(
  labels: readonly Label[],
  fontSize: number,
  { narrowest } = CHART_UNITS,
): Label[] {
  const kept: Label[] = [];
  // Without direction marks, which are invisible.
  const width = ({ text }: Label) =>
    (0.6 * fontSize * text.replace(/[\u2066\u2069]/g, '').length + 4) / narrowest;
  for (const label of labels.toReversed()) {
    const next = kept[0];
    if (!next || Math.abs(label.x - next.x) >= (width(label) + width(next)) / 2) {
      kept.unshift(label);
    }
  }
  return kept;
}

/** The position of a time on the axis. */
export function chartTimeX(
  time: number,
  earliest: number,
  latest: number,
  width: number,
  sidePadding: number,
  direction: ChartDirection = 'rtl',
): number {
  const passed = ((time - earliest) / (latest - earliest || 1)) * (width - 2 * sidePadding);
  return direction === 'ltr' ? sidePadding + passed : width - sidePadding - passed;
}

/** The SVG path of a progress ring's arc, clockwise from the top. */
export function ringArc(size: number, thickness: number, ratio: number): string {
  const radius = (size - thickness) / 2;
  const middle = size / 2;
  const angle = 2 * Math.PI * ratio;
  const endX = middle + radius * Math.sin(angle);
  const endY = middle - radius * Math.cos(angle);
  const largeArc = ratio > 0.5 ? 1 : 0;
  return `M ${middle} ${middle - radius} A ${radius} ${radius} 0 ${largeArc} 1 ${endX} ${endY}`;
}
