import { type FigureJoints, type Point, type Side, shifted } from '../skeleton';
import { bent, between, fill, line, type PathShape, placed, type Shape, xy } from './shapes';
import { volume } from './volume';

/** Drawn from the side, with the ankle at the origin and the toes toward +x. */
const shoe: readonly PathShape[] = [
  fill(
    'shoe',
    'M-1.75 -0.9C-0.7 -1.15 0.8 -1.15 1.5 -0.9C2.2 0.3 3.5 0.95 4.8 1.3C5.8 1.6 6.1 2.3 6 3.1H-2C-2.3 2 -1.75 0.4 -1.75 -0.9Z',
  ),
  fill('#4B564E', 'M-2.05 3.1H6.05C6.1 3.6 5.8 3.8 5.3 3.8H-1.4C-1.9 3.8 -2.1 3.5 -2.05 3.1Z'),
  fill('#8C968B', 'M0.3 -1.05C0.9 -1.15 1.4 -1 1.6 -0.7L2.6 0.7L1.7 0.9Z'),
  line('#FFFFFF', 0.32, 'M1.5 0.9L2.5 0.35M2.3 1.4L3.3 0.85'),
  line('#8C968B', 0.2, 'M3.9 2.75H5.7', 0.7),
];

/** A leg with its shoe. The toes point outward, and tip up when the leg is brought forward. */
export function leg(hip: Point, knee: Point, ankle: Point, side: Side): Shape[] {
  const shinAngle = (Math.atan2(ankle.x - knee.x, ankle.y - knee.y) * 180) / Math.PI;
  const seamBend = shifted(between(knee, ankle, 0.47), 2.25 * side, 0);
  return [
    volume(hip, knee, 4.15, 3.15, 'pants', 0.07),
    volume(knee, ankle, 2.9, 1.55, 'pants', 0.16),
    line(
      '#B4C3B9',
      0.3,
      bent(shifted(knee, 1.75 * side, 1), seamBend, shifted(ankle, 0.75 * side, -1.5)),
      0.45,
    ),
    line(
      '#121B16',
      0.45,
      bent(shifted(knee, -2, 1.4), shifted(knee, 0, 2.2), shifted(knee, 1.8, 1.3)),
      0.7,
    ),
    placed(shoe, ankle, -shinAngle, side),
  ];
}

export function trouserSeat({ pelvis, hipL, hipR }: FigureJoints): PathShape[] {
  const outline = [
    bent(shifted(hipL, -1.7, -1), shifted(pelvis, 0, -3), shifted(hipR, 1.7, -1)),
    `L${xy(shifted(hipR, 3.2, 3.6))}Q${xy(shifted(pelvis, 3, 3.5))} ${xy(shifted(pelvis, 0, 5.5))}`,
    `Q${xy(shifted(pelvis, -3, 3.5))} ${xy(shifted(hipL, -3.2, 3.6))}Z`,
  ];
  return [
    fill('pants', outline.join('')),
    line('#18231D', 0.35, `M${xy(shifted(pelvis, 0, 0.8))}L${xy(shifted(pelvis, 0, 4))}`),
  ];
}
