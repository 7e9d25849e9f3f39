import { drawBand } from '../body/band';
import { type Ball, curve, hull, limb, projectPoints } from '../body/outline';
import { add, along, turned, upright, type Vec } from '../body/vector';
import type { View } from '../body/view';
import { flatHull } from '../drawing/flat-hull';
import { createSheetPainter } from '../drawing/painter';
import { outlines, px, type Sheet, stroke } from '../drawing/sheet';
import { WALL } from './room';
import { drawShadow } from './shadow';

const MAT = '#8E9DB6';

/** A training mat on the floor; unturned, its long side runs from left to right. */
export function drawMat(sheet: Sheet, view: View, at: Vec, turn = 0): void {
  const frame = turned(upright, [0, 0, turn]);
  const corners = (height: number): Ball[] =>
    [
      [-90, -30],
      [90, -30],
      [90, 30],
      [-90, 30],
    ].map(([x = 0, z = 0]) => [add(at, along(frame, [x, height, z])), 4]);
  const cm = view(at).scale;
  drawShadow(sheet, view, [corners(0)]);
  sheet.add(
    `<path d="${flatHull(view, corners(0))}" fill="#6F7E98"/>`,
    sheet.solid(MAT, [flatHull(view, corners(1))], 3 * cm, 0.12, 0.25),
  );
}

export function drawKettlebell(sheet: Sheet, view: View, at: Vec): void {
  const cm = view(at).scale;
  const up = (x: number, y: number): Vec => add(at, [x, y, 0]);
  drawShadow(sheet, view, [[[up(0, 9.5), 9.5]]]);
  const handle = curve(
    projectPoints(view, [up(-5, 15), up(-6.5, 22), up(0, 26), up(6.5, 22), up(5, 15)]),
  );
  sheet.add(
    stroke(handle, '#36413D', 2.8 * cm),
    sheet.solid('#4A5753', [hull(view, [[up(0, 9.5), 9.5]])], 2.6 * cm, 0.45, 0.35),
  );
}

export function drawDumbbell(sheet: Sheet, view: View, at: Vec, turn: number): void {
  const frame = turned(upright, [0, 0, turn]);
  const cm = view(at).scale;
  const on = (x: number): Vec => add(at, along(frame, [x, 5, 0]));
  const weight = (side: number) =>
    hull(view, [
      [on(side * 8), 5],
      [on(side * 12), 5],
    ]);
  drawShadow(sheet, view, [
    [
      [on(-10), 5],
      [on(10), 5],
    ],
  ]);
  sheet.add(
    sheet.solid(
      '#B9BDB4',
      [
        limb(view, [
          [on(-8), 1.6],
          [on(8), 1.6],
        ]),
      ],
      0.8 * cm,
    ),
    sheet.solid('#5F82BF', [weight(-1), weight(1)], 1.6 * cm, 0.4, 0.3),
  );
}

/** Wall bars. */
export function drawWallBars(sheet: Sheet, view: View, x: number): void {
  const [half, front] = [42, WALL + 12];
  const cm = view([x, 100, front]).scale;
  const posts = [-1, 1].map((side) =>
    hull(
      view,
      [2, 232].flatMap((y): Ball[] => [
        [[x + side * half, y, WALL + 3], 2.2],
        [[x + side * half, y, front], 2.2],
      ]),
    ),
  );
  const bars = Array.from({ length: 13 }, (_, index) => {
    const y = 22 + index * 16.5;
    return limb(view, [
      [[x - half, y, front], 1.9],
      [[x + half, y, front], 1.9],
    ]);
  });
  const shadow = `transform="translate(${px(7 * cm)} ${px(5 * cm)})" filter="${sheet.blur(2.6 * cm)}"`;
  sheet.add(
    `<g fill="#6B5138" opacity="0.2" ${shadow}>${outlines([...posts, ...bars])}</g>`,
    sheet.solid('#D3B48C', bars, 1.1 * cm, 0.35, 0.4),
    sheet.solid('#C9A77D', posts, 1.2 * cm, 0.35, 0.4),
  );
}

/** A coiled resistance band on the floor. */
export function drawLooseBand(sheet: Sheet, view: View, at: Vec): void {
  const turns = Array.from({ length: 46 }, (_, step): Vec => {
    const angle = step * 0.4;
    const wide = 15 - 4 * Math.cos(angle / 3);
    return add(at, [Math.cos(angle) * wide, 0.6, Math.sin(angle) * wide * 0.75 + step * 0.12]);
  });
  drawBand(createSheetPainter(sheet), view, turns, 1.9);
}
