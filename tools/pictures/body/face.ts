import { curve, seen } from '../drawing/outline';
import { type Sheet, stroke } from '../drawing/sheet';
import { add, along, dot, type Vec } from '../drawing/vector';
import type { View } from '../drawing/view';
import type { Look } from './looks';
import type { Skeleton } from './skeleton';

export type OnFace = readonly [x: number, y: number];

/** A point of the face by its distance from the middle of the head, seen from the front. */
export function facePoint([x, y]: OnFace): Vec {
  return [x, y, 1 + 8.4 * Math.sqrt(Math.max(0, 1 - (x / 8.2) ** 2 - ((y + 0.5) / 13.5) ** 2))];
}

/** Eyes closed in a smile, brows, nose, cheeks and mouth; what looks away is left out. */
export function drawFace(
  sheet: Sheet,
  view: View,
  body: Skeleton,
  look: Look,
  outline: string,
): void {
  const cm = view(body.skull).scale;
  const line = (points: readonly OnFace[], colour: string, width: number, opacity = 1): string => {
    const [x, y] = points[Math.floor(points.length / 2)] ?? [0, 0];
    const outward = along(body.head, [x * 1.3, y * 0.4, facePoint([x, y])[2]]);
    if (dot(outward, [0, 0.1, 1]) < 1.5) return '';
    const surface = points.map((point) => add(body.skull, along(body.head, facePoint(point))));
    return stroke(curve(seen(view, surface)), colour, width * cm, opacity);
  };
  const pair = (points: readonly OnFace[], colour: string, width: number, opacity = 1) =>
    [-1, 1]
      .map((side) =>
        line(
          points.map(([x, y]): OnFace => [side * x, y]),
          colour,
          width,
          opacity,
        ),
      )
      .join('');

  const cheeks = pair(
    [
      [4.2, -3.2],
      [4.8, -3.1],
      [5.4, -2.9],
    ],
    '#D9705C',
    2.4,
    0.2,
  );
  sheet.add(
    `<g clip-path="${sheet.clip(outline)}">${cheeks}</g>`,
    pair(
      [
        [1.9, -0.7],
        [2.5, -0.15],
        [3.2, 0],
        [4, -0.2],
        [4.6, -0.8],
      ],
      '#3B2A22',
      0.5,
    ),
    pair(
      [
        [1.5, 2.2],
        [2.4, 2.7],
        [3.4, 2.8],
        [5, 2.1],
      ],
      look.hair,
      0.5,
      0.85,
    ),
    Math.abs(body.head.front[0]) < 0.75
      ? line(
          [
            [0.2, -0.9],
            [0.75, -2.4],
            [0.7, -3.1],
            [-0.1, -3.4],
          ],
          look.skinShade,
          0.38,
          0.9,
        )
      : '',
    line(
      [
        [-1.9, -5.6],
        [-1, -6.2],
        [0, -6.4],
        [1, -6.2],
        [1.9, -5.6],
      ],
      '#9A4F40',
      0.5,
    ),
  );
}
