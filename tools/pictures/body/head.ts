import type { Appearance } from './appearance';
import { drawFace, facePoint, type OnFace } from './face';
import { type Ball, curve, hull, limb, type Point } from './outline';
import type { Painter } from './painter';
import type { Skeleton } from './skeleton';
import { add, along, type Vec } from './vector';
import type { View } from './view';

/** From ear to ear over the forehead, on the surface of the skull. */
const HAIRLINES: Record<Appearance['hairStyle'], readonly Vec[]> = {
  short: [
    [-8.6, -3.5, 1.6],
    [-8.3, 0, 3],
    [-7.6, 3.6, 4.6],
    [-6.2, 5.9, 6],
    [-2.5, 6.4, 7.9],
    [1.5, 6.3, 8.2],
    [4.6, 6.6, 6.8],
    [7.2, 4.6, 5],
    [8.3, 0, 3],
    [8.6, -3.5, 1.6],
  ],
  bun: [
    [-8.9, -4.5, 0],
    [-8.7, -0.5, 2],
    [-8, 2.8, 4],
    [-6, 6, 5.8],
    [-2.6, 8, 6.8],
    [1.2, 7.6, 7.2],
    [5, 5.8, 6.6],
    [7.8, 2.6, 4.4],
    [8.7, -0.5, 2],
    [8.9, -4.5, 0],
  ],
};

/** From ear to ear, along the cheeks and under the nose. */
const BEARD: readonly OnFace[] = [
  [-8, -0.5],
  [-7.2, -3.6],
  [-5.2, -5],
  [-2.8, -4.4],
  [0, -4],
  [2.8, -4.4],
  [5.2, -5],
  [7.2, -3.6],
  [8, -0.5],
];

/** The outermost point of the balls in a direction of the picture. */
function outermostPoint(view: View, balls: readonly Ball[], x: number, y: number): Point {
  let farthest: Point = [0, 0];
  let best = Number.NEGATIVE_INFINITY;
  for (const [centre, radius] of balls) {
    const spot = view(centre);
    const r = radius * spot.scale;
    const reach = spot.x * x + spot.y * y + r;
    if (reach > best) [best, farthest] = [reach, [spot.x + x * r, spot.y + y * r]];
  }
  return farthest;
}

/** The outline of the part of a head above or below a line from ear to ear, in any rotation. */
function headPart(
  view: View,
  body: Skeleton,
  balls: readonly Ball[],
  line: readonly Vec[],
  side: 'above' | 'below',
): string {
  const middle = view(body.skull);
  const onRim = (angle: number) => outermostPoint(view, balls, Math.cos(angle), Math.sin(angle));
  const spots = line
    .map((local) => along(body.head, local))
    // The line ends at the head's outline, where it passes behind the head.
    .filter(([, , near]) => near > 1.5)
    .map((offset) => {
      const { x, y } = view(add(body.skull, offset));
      return { angle: Math.atan2(y - middle.y, x - middle.x), point: [x, y] as const };
    });
  const [first = 0, last = 0] = [spots[0]?.angle, spots.at(-1)?.angle];
  const clockwise = (from: number, to: number) => (to - from + 4 * Math.PI) % (2 * Math.PI);
  const way = side === 'above' ? -clockwise(first, last) : clockwise(last, first);
  const back = Array.from({ length: 9 }, (_, step) => onRim(last + (way * step) / 8));
  return `${curve(spots.map(({ point }) => point))}L${curve(back).slice(1)}Z`;
}

export function drawHead(
  painter: Painter,
  view: View,
  body: Skeleton,
  appearance: Appearance,
): void {
  const cm = view(body.skull).scale;
  const ball = (x: number, y: number, z: number, r: number): Ball => [
    add(body.skull, along(body.head, [x, y, z])),
    r,
  ];
  const paint = (fill: string, ...shapes: readonly string[]) => {
    if (shapes.length > 0)
      painter.solid(fill, shapes, { round: 1.1 * cm, shade: 0.3, light: 0.25 });
  };
  const ears = (visible: (side: number) => boolean) =>
    [-1, 1]
      .filter(visible)
      .map((side) =>
        hull(view, [ball(side * 8, -0.4, -0.8, 1.6), ball(side * 7.7, -2.5, -0.2, 1.1)]),
      );
  /** How far an ear is turned toward the viewer. */
  const turned = (side: number) => side * body.head.right[2];

  const thick = appearance.hairStyle === 'bun' ? 0.4 : 0;
  const hair = [
    ball(0, 3.2, -1.4, 8.9 + thick),
    ball(0, -0.5, -3.6, 7.2 + thick),
    ball(0, 4.4, 0.6, 7.9 + thick),
  ];
  if (appearance.hairStyle === 'bun') paint(appearance.hair, hull(view, [ball(0, 9, -9, 4.4)]));
  paint(appearance.hair, hull(view, hair));
  paint(appearance.skin, ...ears((side) => Math.abs(turned(side)) <= 0.2));

  const face = [ball(0, 2.4, 0.8, 7.7), ball(0, -1.4, 1.8, 7.1), ball(0, -6.4, 3.4, 4.7)];
  const nose = limb(view, [ball(0, 0.8, 8.6, 0.7), ball(0, -2.7, 10, 1.05)]);
  const inProfile = Math.abs(body.head.front[0]) > 0.35;
  const skin = hull(view, face);
  paint(appearance.skin, skin, ...(inProfile ? [nose] : []));
  if (appearance.beard)
    paint(appearance.hair, headPart(view, body, face, BEARD.map(facePoint), 'below'));
  drawFace(painter, view, body, appearance, skin);
  paint(appearance.hair, headPart(view, body, hair, HAIRLINES[appearance.hairStyle], 'above'));
  paint(appearance.skin, ...ears((side) => turned(side) > 0.2));
}
