import { type Ball, limb, type Point, path, seen, wrapped } from '../drawing/outline';
import type { Sheet } from '../drawing/sheet';
import { add, along, through, type Vec } from '../drawing/vector';
import type { View } from '../drawing/view';
import { drawFace, facePoint, type OnFace } from './face';
import type { Look } from './looks';
import type { Skeleton } from './skeleton';

/** From the viewer's left ear over the forehead to the right one, on the surface of the skull. */
const HAIRLINES: Record<Look['hairStyle'], readonly Vec[]> = {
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

/** All of the picture that lies below a line across the head, however the head is turned. */
function belowLine(view: View, body: Skeleton, line: readonly Vec[]): string {
  const middle = view(body.skull);
  const points = through(line, 6).map((local): Point => {
    const offset = along(body.head, local);
    const { x, y } = view(add(body.skull, offset));
    if (offset[2] >= -0.2) return [x, y];
    // Behind the head the line runs on along its rim.
    const away = Math.max(0.1, Math.hypot(x - middle.x, y - middle.y));
    const far = (30 * middle.scale) / away;
    return [middle.x + (x - middle.x) * far, middle.y + (y - middle.y) * far];
  });
  const below: readonly Vec[] = [
    [9, -14, 0],
    [5, -30, 6],
    [-5, -30, 6],
    [-9, -14, 0],
  ];
  const neck = seen(
    view,
    below.map((local) => add(body.skull, along(body.head, local))),
  );
  return path([...points, ...neck]);
}

export function drawHead(sheet: Sheet, view: View, body: Skeleton, look: Look): void {
  const cm = view(body.skull).scale;
  const ball = (x: number, y: number, z: number, r: number): Ball => [
    add(body.skull, along(body.head, [x, y, z])),
    r,
  ];
  const paint = (fill: string, ...paths: readonly string[]) =>
    sheet.solid(fill, paths, 1.1 * cm, 0.3, 0.25);
  const ears = (visible: (side: number) => boolean) =>
    [-1, 1]
      .filter(visible)
      .map((side) =>
        wrapped(view, [ball(side * 8, -0.4, -0.8, 1.6), ball(side * 7.7, -2.5, -0.2, 1.1)]),
      );
  /** How far an ear is turned toward the viewer. */
  const turned = (side: number) => side * body.head.right[2];

  const thick = look.hairStyle === 'bun' ? 0.4 : 0;
  const hair = wrapped(view, [
    ball(0, 3.2, -1.4, 8.9 + thick),
    ball(0, -0.5, -3.6, 7.2 + thick),
    ball(0, 4.4, 0.6, 7.9 + thick),
  ]);
  if (look.hairStyle === 'bun') sheet.add(paint(look.hair, wrapped(view, [ball(0, 9, -9, 4.4)])));
  sheet.add(
    paint(look.hair, hair),
    paint(look.skin, ...ears((side) => Math.abs(turned(side)) <= 0.2)),
  );

  const face = wrapped(view, [
    ball(0, 2.4, 0.8, 7.7),
    ball(0, -1.4, 1.8, 7.1),
    ball(0, -6.4, 3.4, 4.7),
  ]);
  const nose = limb(view, [ball(0, 0.8, 8.6, 0.7), ball(0, -2.7, 10, 1.05)]);
  const inProfile = Math.abs(body.head.front[0]) > 0.35;
  const uncovered = sheet.clip(belowLine(view, body, HAIRLINES[look.hairStyle]));
  sheet.add(
    `<g clip-path="${uncovered}">${paint(look.skin, face, ...(inProfile ? [nose] : []))}</g>`,
  );
  if (look.beard) {
    const beard = belowLine(view, body, BEARD.map(facePoint));
    sheet.add(
      `<g clip-path="${uncovered}"><g clip-path="${sheet.clip(face)}">` +
        `<path d="${beard}" fill="${look.hair}" opacity="0.82"/></g></g>`,
    );
  }
  drawFace(sheet, view, body, look, face);
  sheet.add(paint(look.skin, ...ears((side) => turned(side) > 0.2)));
}
