import { type Ball, curve, hull, type Point } from '../body/outline';
import { add, type Vec } from '../body/vector';
import type { View } from '../body/view';
import { type Sheet, stroke } from '../drawing/sheet';
import { drawShadow } from './shadow';

/** A leaf's position on the plant, its angle (0 is up, 90 right) and its length. */
type Leaf = readonly [x: number, y: number, angle: number, length: number];

const LEAVES: readonly Leaf[] = [
  [-2, 62, -62, 30],
  [3, 66, 58, 30],
  [-1, 78, -38, 31],
  [2, 84, 40, 32],
  [-2, 92, -74, 27],
  [3, 98, 76, 27],
  [0, 104, -28, 32],
  [1, 110, 24, 33],
  [0, 118, -56, 26],
  [1, 122, 54, 25],
  [0, 126, -8, 30],
];

const STEM: readonly Vec[] = [
  [0, 34, 0],
  [1, 70, 0],
  [-1, 100, 0],
  [0, 128, 0],
];

/** A leafy plant in a white pot. */
export function drawPlant(sheet: Sheet, view: View, at: Vec, size = 1): void {
  const put = ([x, y, z]: Vec): Vec => add(at, [x * size, y * size, z]);
  const pot: Ball[] = [
    [put([-11, 32, 0]), 2 * size],
    [put([11, 32, 0]), 2 * size],
    [put([-8, 4, 0]), 4 * size],
    [put([8, 4, 0]), 4 * size],
  ];
  const spot = (x: number, y: number): Point => {
    const point = view(put([x, y, 0]));
    return [point.x, point.y];
  };
  const cm = view(at).scale * size;
  drawShadow(sheet, view, [pot]);
  const stem = curve(STEM.map(([x, y]) => spot(x, y)));
  sheet.add(stroke(stem, '#7C6A4C', 1.8 * cm));
  LEAVES.forEach(([x, y, angle, long], index) => {
    const turn = (angle * Math.PI) / 180;
    const [dx, dy] = [Math.sin(turn), Math.cos(turn)];
    // The farther out a leaf reaches, the more its tip bends down.
    const on = (part: number, out: number): Point => {
      const droop = Math.abs(dx) * part * part * 9;
      return spot(x + dx * long * part + dy * out, y + dy * long * part - dx * out - droop);
    };
    const wide = long * 0.27;
    const outline = curve(
      [
        on(0, 0),
        on(0.25, wide * 0.8),
        on(0.55, wide),
        on(0.85, wide * 0.55),
        on(1, 0),
        on(0.85, -wide * 0.55),
        on(0.55, -wide),
        on(0.25, -wide * 0.8),
      ],
      true,
    );
    const green = ['#7F9678', '#6E876B', '#8CA283'][index % 3] ?? '#7F9678';
    sheet.add(
      sheet.solid(green, [outline], 1.6 * cm, 0.35, 0.25),
      stroke(curve([on(0.04, 0), on(0.5, 0), on(0.92, 0)]), '#C6D2B8', 0.45 * cm, 0.6),
    );
  });
  sheet.add(sheet.solid('#EFE9DE', [hull(view, pot)], 3 * cm, 0.3, 0.5));
}
