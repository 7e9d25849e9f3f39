import { type Ball, hull, limb } from '../body/outline';
import { add, along, turned, upright, type Vec } from '../body/vector';
import type { View } from '../body/view';
import type { Sheet } from '../drawing/sheet';

const SEAT = 44.5;

function parts(at: Vec, turn: number) {
  const frame = turned(upright, [0, 0, turn]);
  const ball = (x: number, y: number, z: number, r: number): Ball => [
    add(at, along(frame, [x, y, z])),
    r,
  ];
  const leg = (x: number, z: number): Ball[] => [
    ball(x * 18, SEAT - 2, z * 17, 1.7),
    ball(x * 22, 1.3, z * 21, 1.3),
  ];
  return {
    legs: [leg(-1, -1), leg(1, -1), leg(-1, 1), leg(1, 1)],
    posts: [-1, 1].map((x) => [ball(x * 15, SEAT, -20, 1.5), ball(x * 15, 70, -24, 1.5)]),
    seat: [
      ball(-20, SEAT, -18, 2.6),
      ball(20, SEAT, -18, 2.6),
      ball(-21, SEAT, 19, 2.6),
      ball(21, SEAT, 19, 2.6),
    ],
    back: [
      ball(-17, 66, -24, 3.2),
      ball(17, 66, -24, 3.2),
      ball(-15, 94, -27, 5),
      ball(15, 94, -27, 5),
    ],
  };
}

/** The parts of the chair that cast a shadow. */
export function chairSolids(at: Vec, turn: number): readonly (readonly Ball[])[] {
  const { legs, posts, seat, back } = parts(at, turn);
  return [...legs, ...posts, seat, back];
}

/** A chair with a padded seat and back on wooden legs. */
export function drawChair(sheet: Sheet, view: View, at: Vec, turn: number): void {
  const { legs, posts, seat, back } = parts(at, turn);
  const cm = view(at).scale;
  const paint = (fill: string, ...paths: readonly string[]) =>
    sheet.add(sheet.solid(fill, paths, 1.5 * cm, 0.35, 0.35));
  paint('#B48C62', ...posts.map((post) => limb(view, post)));
  paint('#A3AE9F', hull(view, back));
  paint('#B48C62', ...legs.map((leg) => limb(view, leg)));
  paint('#97A393', hull(view, seat));
}
