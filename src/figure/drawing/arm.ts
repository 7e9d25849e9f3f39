import { type Point, type Side, shifted } from '../skeleton';
import { between, fill, line, type PathShape, placed, type Shape, xy } from './shapes';
import { volume } from './volume';

/** Drawn with the wrist at the origin and the fingers toward +y. */
const hand = (side: Side): readonly PathShape[] => [
  fill(
    'skin',
    'M-0.95 -0.3C-1.2 0.4 -1.35 1.2 -1.3 2.1C-1.25 3.4 -0.8 4.2 -0.05 4.2C0.7 4.2 1.15 3.4 1.2 2.2C1.25 1.3 1.2 0.4 0.95 -0.3Q0 -0.7 -0.95 -0.3Z',
  ),
  line('#8E6A4F', 0.18, 'M-0.45 2.6L-0.4 3.85M0.35 2.6L0.3 3.9', 0.6),
  fill(
    '#BC9070',
    `M${0.8 * side} 0.35Q${2 * side} 1.2 ${1.6 * side} 2.55Q${1.25 * side} 2.75 ${0.85 * side} 1.9Z`,
  ),
];

const HANDS = { [-1]: hand(-1), 1: hand(1) };

/** A bare arm under a short sleeve. `weight` thickens an arm that reaches toward the viewer. */
export function arm(
  shoulder: Point,
  elbow: Point,
  wrist: Point,
  weight: number,
  side: Side,
): Shape[] {
  const s = 1 + 0.24 * (weight - 1);
  const direction = (Math.atan2(wrist.y - elbow.y, wrist.x - elbow.x) * 180) / Math.PI;
  const light = [
    shifted(between(elbow, wrist, 0.22), -0.6, 0),
    shifted(between(elbow, wrist, 0.77), -0.2, 0),
  ] as const;
  return [
    volume(shoulder, elbow, 2.5 * s, 1.65 * s, 'skin', 0.05),
    volume(elbow, wrist, 1.85 * s, 1.03 * s, 'skin', 0.08),
    volume(shoulder, between(shoulder, elbow, 0.43), 2.9 * s, 2.55 * s, 'shirt', 0),
    line('#E6C6A9', 0.32, `M${xy(light[0])}L${xy(light[1])}`, 0.65),
    placed(HANDS[side], wrist, direction - 90, s, s),
  ];
}
