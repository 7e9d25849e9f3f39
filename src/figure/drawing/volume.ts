import type { Point } from '../skeleton';
import { type Colour, fill, type GradientName, type PathShape, xy } from './shapes';

/**
 * A tapered shape between the joints `a` and `b`, with rounded ends and bowed sides. `wa` and `wb`
 * are its half widths there.
 */
export function volume(
  a: Point,
  b: Point,
  wa: number,
  wb: number,
  paint: GradientName | Colour,
  bulge: number,
): PathShape {
  const length = Math.max(0.001, Math.hypot(b.x - a.x, b.y - a.y));
  const dx = (b.x - a.x) / length;
  const dy = (b.y - a.y) / length;
  const bow = Math.max(wa, wb) * (1 + bulge);
  /** The point at the fraction `part` of the axis, moved `out` sideways and `on` along the axis. */
  const point = (part: number, out: number, on = 0) =>
    xy({
      x: a.x + (b.x - a.x) * part - dy * out + dx * on,
      y: a.y + (b.y - a.y) * part + dx * out + dy * on,
    });
  return fill(
    paint,
    `M${point(0, wa)} C${point(0.3, bow)} ${point(0.64, bow)} ${point(1, wb)} ` +
      `Q${point(1, 0, wb)} ${point(1, -wb)} ` +
      `C${point(0.64, -bow)} ${point(0.3, -bow)} ${point(0, -wa)} ` +
      `Q${point(0, 0, -wa)} ${point(0, wa)}Z`,
  );
}
