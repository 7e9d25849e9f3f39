import type { Point } from '../skeleton';

export type GradientName =
  'wall' | 'floor' | 'chair' | 'shirt' | 'pants' | 'skin' | 'shoe' | 'light' | 'shadow';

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

/** The drawing's elements, rendered on screens by `ShapeView` and as text by `instructorSvg`. */
export type Shape = PathShape | { kind: 'group'; matrix: Matrix; shapes: readonly PathShape[] };

export function fill(paint: GradientName | Colour, d: string, opacity?: number): PathShape {
  return { kind: 'path', d, fill: paint, ...(opacity !== undefined && { opacity }) };
}

export function line(stroke: Colour, width: number, d: string, opacity?: number): PathShape {
  return { kind: 'path', d, stroke, width, ...(opacity !== undefined && { opacity }) };
}

export const between = (a: Point, b: Point, part: number): Point => ({
  x: a.x + (b.x - a.x) * part,
  y: a.y + (b.y - a.y) * part,
});

export const xy = (point: Point): string => `${point.x.toFixed(2)} ${point.y.toFixed(2)}`;

/** A quadratic curve with one control point. */
export const bent = (from: Point, control: Point, to: Point): string =>
  `M${xy(from)}Q${xy(control)} ${xy(to)}`;

/** Places shapes drawn around the origin at a joint, scaled and then rotated clockwise. */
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
