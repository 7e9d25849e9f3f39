import type { Painter } from './body/painter';

/** What a drawing is made of: an outline, filled or drawn as a line. */
export type Shape = {
  d: string;
  fill?: string;
  stroke?: string;
  width?: number;
  opacity?: number;
};

const DARK = '#2A1A10';

/**
 * Puts a person on the screen, 24 times a second: with fewer shapes than a still picture has, and
 * without anything that phones are slow at, such as blurred edges and clipped shapes.
 */
export function screenPainter(): { painter: Painter; shapes: readonly Shape[] } {
  const shapes: Shape[] = [];
  const painter: Painter = {
    solid(fill, outlines) {
      shapes.push({ d: outlines.join(''), fill });
    },
    shadow(outlines, _, cm) {
      const d = outlines.join('');
      shapes.push({ d, fill: DARK, stroke: DARK, width: 0.8 * cm, opacity: 0.24 });
    },
    line(d, stroke, width, opacity) {
      if (d) shapes.push({ d, stroke, width, ...(opacity !== undefined && { opacity }) });
    },
    // Only the finest details need it.
    inside() {},
  };
  return { painter, shapes };
}
