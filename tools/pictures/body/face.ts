import type { Appearance } from './appearance';
import { curve, projectPoints } from './outline';
import type { Painter } from './painter';
import type { Skeleton } from './skeleton';
import { add, along, dot, type Vec } from './vector';
import type { View } from './view';

export type OnFace = readonly [x: number, y: number];

/** Projects a point of the front view, measured from the centre of the head, onto the face. */
export function facePoint([x, y]: OnFace): Vec {
  return [x, y, 1 + 8.4 * Math.sqrt(Math.max(0, 1 - (x / 8.2) ** 2 - ((y + 0.5) / 13.5) ** 2))];
}

/** Lines on one half of the face, mirrored for the other half. */
const CHEEK: readonly OnFace[] = [
  [4.2, -3.2],
  [4.8, -3.1],
  [5.4, -2.9],
];
const EYE: readonly OnFace[] = [
  [1.9, -0.7],
  [2.5, -0.15],
  [3.2, 0],
  [4, -0.2],
  [4.6, -0.8],
];
const BROW: readonly OnFace[] = [
  [1.5, 2.2],
  [2.4, 2.7],
  [3.4, 2.8],
  [5, 2.1],
];
const NOSE: readonly OnFace[] = [
  [0.2, -0.9],
  [0.75, -2.4],
  [0.7, -3.1],
  [-0.1, -3.4],
];
const MOUTH: readonly OnFace[] = [
  [-1.9, -5.6],
  [-1, -6.2],
  [0, -6.4],
  [1, -6.2],
  [1.9, -5.6],
];

/** Draws the features that face the viewer. */
export function drawFace(
  painter: Painter,
  view: View,
  body: Skeleton,
  appearance: Appearance,
  outline: string,
): void {
  const cm = view(body.skull).scale;
  const line = (points: readonly OnFace[]): string => {
    const [x, y] = points[Math.floor(points.length / 2)] ?? [0, 0];
    const outward = along(body.head, [x * 1.3, y * 0.4, facePoint([x, y])[2]]);
    if (dot(outward, [0, 0.1, 1]) < 2.4) return '';
    const surface = points.map((point) => add(body.skull, along(body.head, facePoint(point))));
    return curve(projectPoints(view, surface));
  };
  const pair = (points: readonly OnFace[]) =>
    line(points) + line(points.map(([x, y]): OnFace => [-x, y]));

  painter.inside(outline, () => painter.line(pair(CHEEK), '#D9705C', 2.4 * cm, 0.2));
  painter.line(pair(EYE) + pair(BROW), appearance.hair, 0.5 * cm);
  if (Math.abs(body.head.front[0]) < 0.75)
    painter.line(line(NOSE), appearance.skinShade, 0.38 * cm, 0.9);
  painter.line(line(MOUTH), '#9A4F40', 0.5 * cm);
}
