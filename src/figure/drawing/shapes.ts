import type { Point } from '../skeleton';

export type GradientName =
  'wall' | 'floor' | 'chair' | 'shirt' | 'pants' | 'skin' | 'shoe' | 'light' | 'lamp' | 'shadow';

export type Colour = `#${string}`;

export type PathShape = {
  kind: 'path';
  d: string;
  fill?: GradientName | Colour;
  stroke?: Colour;
  width?: number;
  opacity?: number;
};

/** The six numbers of an SVG matrix. */
type Matrix = readonly [number, number, number, number, number, number];

/** What a drawing is made of, whoever draws it: the screen, or a script that writes SVG text. */
export type Shape = PathShape | { kind: 'group'; matrix: Matrix; shapes: readonly PathShape[] };

export function fill(paint: GradientName | Colour, d: string, opacity?: number): PathShape {
  return { kind: 'path', d, fill: paint, ...(opacity !== undefined && { opacity }) };
}

export function line(stroke: Colour, width: number, d: string, opacity?: number): PathShape {
  return { kind: 'path', d, stroke, width, ...(opacity !== undefined && { opacity }) };
}

export function ellipse(paint: GradientName | Colour, centre: Point, rx: number, ry: number) {
  const arc = `A${rx.toFixed(2)} ${ry.toFixed(2)} 0 1 0`;
  const [left, right] = [xy(shifted(centre, -rx, 0)), xy(shifted(centre, rx, 0))];
  return fill(paint, `M${left}${arc} ${right}${arc} ${left}Z`);
}

export const shifted = (point: Point, x: number, y: number): Point => ({
  x: point.x + x,
  y: point.y + y,
});

export const between = (a: Point, b: Point, part: number): Point => ({
  x: a.x + (b.x - a.x) * part,
  y: a.y + (b.y - a.y) * part,
});

export const xy = (point: Point): string => `${point.x.toFixed(2)} ${point.y.toFixed(2)}`;

/** A frame of its own at `origin`, whose +y runs the way from `from` to `to`, turned by `degrees`. */
export function frame(origin: Point, from: Point, to: Point, scale = 1, degrees = 0) {
  const angle = Math.atan2(to.y - from.y, to.x - from.x) + (degrees * Math.PI) / 180;
  const [dx, dy] = [Math.cos(angle) * scale, Math.sin(angle) * scale];
  return (x: number, y: number): Point => shifted(origin, dy * x + dx * y, dy * y - dx * x);
}

/** A glyph drawn around its own origin, put at a joint, turned and scaled. */
export function placed(
  shapes: readonly PathShape[],
  at: Point,
  degrees: number,
  scaleX = 1,
  scaleY = 1,
): Shape {
  const angle = (degrees * Math.PI) / 180;
  const [cos, sin] = [Math.cos(angle), Math.sin(angle)];
  return {
    kind: 'group',
    matrix: [cos * scaleX, sin * scaleX, -sin * scaleY, cos * scaleY, at.x, at.y],
    shapes,
  };
}

/**
 * Overlapping shapes as one, so that one light runs over all of them without a seam. Their
 * outlines must all run counterclockwise, or the overlap is cut out.
 */
export function merged(paint: GradientName | Colour, ...parts: readonly PathShape[]): PathShape {
  return fill(paint, parts.map((part) => part.d).join(''));
}
