import type { FigureJoints } from '../skeleton';
import { figureShapes } from './figure';
import { figureGradients, type Gradient } from './gradients';
import { rooms, VIEW_BOX } from './room';
import type { PathShape, Shape } from './shapes';

/** Gradient ids are global in a page, so figures that differ need different ones. */
function idSuffix(joints: FigureJoints, dark: boolean): string {
  const { head, wristL, wristR, ankleL } = joints;
  const coordinates = [head.x, head.y, wristL.x, wristR.y, ankleL.y];
  return (dark ? 'd' : 'l') + coordinates.map((value) => Math.round(value * 100)).join('x');
}

function gradientMarkup(gradient: Gradient, suffix: string): string {
  const stops = gradient.stops.map(
    ({ offset, colour, opacity }) =>
      `<stop offset="${offset}" stop-color="${colour}"${opacity === undefined ? '' : ` stop-opacity="${opacity}"`}/>`,
  );
  const id = `id="${gradient.name}${suffix}"`;
  if (gradient.kind === 'radial') {
    const { cx, cy, r } = gradient;
    return `<radialGradient ${id} cx="${cx}" cy="${cy}" r="${r}">${stops.join('')}</radialGradient>`;
  }
  const { x1, y1, x2, y2 } = gradient;
  return `<linearGradient ${id} x1="${x1}" y1="${y1}" x2="${x2}" y2="${y2}">${stops.join('')}</linearGradient>`;
}

function pathMarkup({ d, fill, stroke, width, opacity }: PathShape, suffix: string): string {
  const paint =
    fill === undefined ? 'none' : fill.startsWith('#') ? fill : `url(#${fill}${suffix})`;
  const outline = stroke === undefined ? '' : ` stroke="${stroke}" stroke-width="${width}"`;
  return `<path d="${d}" fill="${paint}"${outline}${opacity === undefined ? '' : ` opacity="${opacity}"`}/>`;
}

function shapeMarkup(shape: Shape, suffix: string): string {
  if (shape.kind === 'path') return pathMarkup(shape, suffix);
  const inner = shape.shapes.map((path) => pathMarkup(path, suffix)).join('');
  // Two decimals for the translation, like all coordinates; four for rotation and scale.
  const matrix = shape.matrix.map((value, index) => value.toFixed(index < 4 ? 4 : 2)).join(' ');
  return `<g transform="matrix(${matrix})">${inner}</g>`;
}

/** The whole scene as an SVG document, for use outside React. */
export function instructorSvg(joints: FigureJoints, dark = false): string {
  const suffix = idSuffix(joints, dark);
  const room = rooms[dark ? 'dark' : 'light'];
  const defs = [...room.gradients, ...figureGradients].map((each) => gradientMarkup(each, suffix));
  const shapes = [...room.shapes, ...figureShapes(joints)];
  return (
    `<svg xmlns="http://www.w3.org/2000/svg" width="640" height="640" viewBox="${VIEW_BOX}">` +
    `<defs>${defs.join('')}</defs>` +
    `<g stroke-linecap="round" stroke-linejoin="round">${shapes.map((shape) => shapeMarkup(shape, suffix)).join('')}</g></svg>`
  );
}
