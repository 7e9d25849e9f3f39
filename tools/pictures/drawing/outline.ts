import type { Vec } from './vector';
import type { View } from './view';

export type Point = readonly [x: number, y: number];
export type Ball = readonly [centre: Vec, radius: number];

export const path = (points: readonly Point[]): string =>
  `M${points.map(([x, y]) => `${x.toFixed(1)} ${y.toFixed(1)}`).join('L')}Z`;

const turnsLeft = (a: Point, b: Point, c: Point): boolean =>
  (b[0] - a[0]) * (c[1] - a[1]) - (b[1] - a[1]) * (c[0] - a[0]) > 0;

function half(points: readonly Point[]): Point[] {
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

/** The line of a rubber band around the points. */
export function band(points: readonly Point[]): string {
  const sorted = [...points].sort((a, b) => a[0] - b[0] || a[1] - b[1]);
  return path([...half(sorted), ...half(sorted.reverse())]);
}

const ROUND = 32;

/** Balls wrapped in one smooth skin: what every limb, and every piece of furniture, is made of. */
export function wrapped(view: View, balls: readonly Ball[]): string {
  return band(
    balls.flatMap(([centre, radius]) => {
      const spot = view(centre);
      return Array.from({ length: ROUND }, (_, step): Point => {
        const angle = (2 * Math.PI * step) / ROUND;
        const r = radius * spot.scale;
        return [spot.x + Math.cos(angle) * r, spot.y + Math.sin(angle) * r];
      });
    }),
  );
}

/** The same for discs that lie flat, like a mat on the floor. */
export function flat(view: View, discs: readonly Ball[]): string {
  return band(
    discs.flatMap(([[x, y, z], radius]) =>
      Array.from({ length: ROUND }, (_, step): Point => {
        const angle = (2 * Math.PI * step) / ROUND;
        const spot = view([x + Math.cos(angle) * radius, y, z + Math.sin(angle) * radius]);
        return [spot.x, spot.y];
      }),
    ),
  );
}

/** Each ball wrapped together with the next one. */
export function limb(view: View, balls: readonly Ball[]): string {
  return balls
    .slice(1)
    .map((ball, index) => wrapped(view, [balls[index] ?? ball, ball]))
    .join('');
}

/** A smooth line through all points. */
export function curve(points: readonly Point[], closed = false): string {
  const at = (index: number): Point => {
    const count = points.length;
    const place = closed ? (index + count) % count : Math.min(count - 1, Math.max(0, index));
    return points[place] ?? [0, 0];
  };
  const xy = (x: number, y: number) => `${x.toFixed(1)} ${y.toFixed(1)}`;
  const parts = [`M${xy(...at(0))}`];
  for (let index = 0; index < points.length - (closed ? 0 : 1); index += 1) {
    const [before, from, to, after] = [at(index - 1), at(index), at(index + 1), at(index + 2)];
    parts.push(
      `C${xy(from[0] + (to[0] - before[0]) / 6, from[1] + (to[1] - before[1]) / 6)} ` +
        `${xy(to[0] - (after[0] - from[0]) / 6, to[1] - (after[1] - from[1]) / 6)} ${xy(...to)}`,
    );
  }
  return parts.join('') + (closed ? 'Z' : '');
}

export const seen = (view: View, points: readonly Vec[]): Point[] =>
  points.map((point) => {
    const { x, y } = view(point);
    return [x, y];
  });
