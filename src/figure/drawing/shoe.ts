import type { FigureJoints, Point } from '../skeleton';
import { ellipse, fill, line, type PathShape, placed, type Shape } from './shapes';

/** Seen from the side, the ankle at 0 and the toes toward +x. */
const shoeGlyph: readonly PathShape[] = [
  fill(
    'shoe',
    'M-1.7 -1C-0.7 -1.3 0.9 -1.2 1.5 -0.9C2.3 0.4 3.6 1 5 1.4C5.8 1.7 6.1 2.4 6 3.1H-2C-2.2 1.6 -2 0.1 -1.7 -1Z',
  ),
  fill('#4B564E', 'M-2.05 3.1H6.05C6.1 3.6 5.8 3.8 5.3 3.8H-1.4C-1.9 3.8 -2.1 3.5 -2.05 3.1Z'),
  fill('#8C968B', 'M0.3 -1.05C0.9 -1.15 1.4 -1 1.6 -0.7L2.6 0.7L1.7 0.9Z'),
  line('#FFFFFF', 0.32, 'M1.5 0.9L2.5 0.35M2.3 1.4L3.3 0.85'),
  line('#8C968B', 0.2, 'M3.9 2.75H5.7', 0.7),
];

/** The toes point outward, from the side both forward, and tip up when the leg comes forward. */
export function shoe(joints: FigureJoints, name: 'L' | 'R'): Shape {
  const [knee, ankle] = [joints[`knee${name}`], joints[`ankle${name}`]];
  const side = name === 'L' || joints.view === 'side' ? -1 : 1;
  const shinAngle = (Math.atan2(ankle.x - knee.x, ankle.y - knee.y) * 180) / Math.PI;
  return placed(shoeGlyph, ankle, -shinAngle - side * joints[`toes${name}`], side, 1);
}

/** Where the sole meets the floor: a lifted foot leaves its shadow behind. */
export const footShadow = (floor: Point): PathShape => ellipse('shadow', floor, 7, 1.7);
