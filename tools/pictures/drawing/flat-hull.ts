import { type Ball, type Point, path } from '../body/outline';
import type { View } from '../body/view';

const turnsLeft = (a: Point, b: Point, c: Point): boolean =>
  (b[0] - a[0]) * (c[1] - a[1]) - (b[1] - a[1]) * (c[0] - a[0]) > 0;

/** One half of the convex hull of sorted points (Andrew's monotone chain). */
function halfHull(points: readonly Point[]): Point[] {
  const kept: Point[] = [];
  for (const point of points) {
    for (;;) {
      const [before, last] = [kept.at(-2), kept.at(-1)];
      if (!before || !last || turnsLeft(before, last, point)) break;
      kept.pop();
    }
    kept.push(point);
  }
  return kept.slice(0, -1);
}

const POINTS_PER_DISC = 32;

/** The convex hull of horizontal discs, such as the corners of a mat, as an SVG path. */
export function flatHull(view: View, discs: readonly Ball[]): string {
  const points = discs.flatMap(([[x, y, z], radius]) =>
    Array.from({ length: POINTS_PER_DISC }, (_, step): Point => {
      const angle = (2 * Math.PI * step) / POINTS_PER_DISC;
      const spot = view([x + Math.cos(angle) * radius, y, z + Math.sin(angle) * radius]);
      return [spot.x, spot.y];
    }),
  );
  points.sort((a, b) => a[0] - b[0] || a[1] - b[1]);
  return path([...halfHull(points), ...halfHull(points.reverse())]);
}
