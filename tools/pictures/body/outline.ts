import type { Vec } from './vector';
import type { View } from './view';

export type Point = readonly [x: number, y: number];
export type Ball = readonly [centre: Vec, radius: number];

const xy = (x: number, y: number) => `${x.toFixed(1)} ${y.toFixed(1)}`;

export const path = (points: readonly Point[]): string =>
  `M${points.map(([x, y]) => xy(x, y)).join('L')}Z`;

type Disc = { x: number; y: number; r: number };

const discOf = (view: View, [centre, radius]: Ball): Disc => {
  const { x, y, scale } = view(centre);
  return { x, y, r: radius * scale };
};

const arc = (r: number, large: boolean, x: number, y: number) =>
  `A${r.toFixed(1)} ${r.toFixed(1)} 0 ${large ? 1 : 0} 1 ${xy(x, y)}`;

function round({ x, y, r }: Disc): string {
  return `M${xy(x - r, y)}${arc(r, false, x + r, y)}${arc(r, false, x - r, y)}Z`;
}

/** The convex hull of two discs. */
function capsule(a: Disc, b: Disc): string {
  const [dx, dy] = [b.x - a.x, b.y - a.y];
  const apart = Math.hypot(dx, dy);
  if (apart <= Math.abs(a.r - b.r)) return round(a.r > b.r ? a : b);
  const cos = (a.r - b.r) / apart;
  const sin = Math.sqrt(1 - cos ** 2);
  const [px, py] = [(dx * cos - dy * sin) / apart, (dy * cos + dx * sin) / apart];
  const [qx, qy] = [(dx * cos + dy * sin) / apart, (dy * cos - dx * sin) / apart];
  return (
    `M${xy(a.x + px * a.r, a.y + py * a.r)}${arc(a.r, cos > 0, a.x + qx * a.r, a.y + qy * a.r)}` +
    `L${xy(b.x + qx * b.r, b.y + qy * b.r)}${arc(b.r, cos < 0, b.x + px * b.r, b.y + py * b.r)}Z`
  );
}

const AROUND = 2 * Math.PI;

/**
 * The convex hull of the projected balls, as an SVG path. Going around it once, each disc
 * contributes an arc until another disc reaches farther out.
 */
export function hull(view: View, balls: readonly Ball[]): string {
  const discs = balls.map((ball) => discOf(view, ball));
  let disc = discs.reduce((best, one) => (one.x + one.r > best.x + best.r ? one : best));
  const edge = (angle: number) =>
    [disc.x + Math.cos(angle) * disc.r, disc.y + Math.sin(angle) * disc.r] as const;
  const parts = [`M${xy(...edge(0))}`];
  for (let angle = 0; angle < AROUND - 1e-6; ) {
    // Less than a full turn: SVG ignores an arc that ends where it starts.
    let [turn, next] = [Math.min(3, AROUND - angle), disc];
    for (const other of discs) {
      const [dx, dy] = [other.x - disc.x, other.y - disc.y];
      const nearer = (disc.r - other.r) / Math.hypot(dx, dy);
      // A disc inside the current one never reaches the hull from here.
      if (other === disc || !(Math.abs(nearer) < 1)) continue;
      const until = (Math.atan2(dy, dx) - Math.acos(nearer) - angle + 2 * AROUND) % AROUND;
      if (until < turn) [turn, next] = [until, other];
    }
    angle += turn;
    parts.push(arc(disc.r, false, ...edge(angle)));
    if (next !== disc) {
      disc = next;
      parts.push(`L${xy(...edge(angle))}`);
    }
  }
  return `${parts.join('')}Z`;
}

/** The hulls of each pair of neighbouring balls, which follow a bent limb. */
export function limb(view: View, balls: readonly Ball[]): string {
  const discs = balls.map((ball) => discOf(view, ball));
  return discs
    .slice(1)
    .map((disc, index) => capsule(discs[index] ?? disc, disc))
    .join('');
}

/** A smooth curve through all points (a Catmull-Rom spline). */
export function curve(points: readonly Point[], closed = false): string {
  const at = (index: number): Point => {
    const count = points.length;
    const place = closed ? (index + count) % count : Math.min(count - 1, Math.max(0, index));
    return points[place] ?? [0, 0];
  };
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

export const projectPoints = (view: View, points: readonly Vec[]): Point[] =>
  points.map((point) => {
    const { x, y } = view(point);
    return [x, y];
  });
