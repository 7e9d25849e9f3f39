import type { Point, Side } from '../skeleton';
import {
  between,
  ellipse,
  fill,
  frame,
  line,
  merged,
  type PathShape,
  type Shape,
  shifted,
  xy,
} from './shapes';
import { volume } from './volume';

/** The outline of a trouser leg, round at the hip and the knee. */
export function legOutline(hip: Point, knee: Point, ankle: Point): PathShape[] {
  return [
    ellipse('pants', hip, 4.15, 4.15),
    volume(hip, knee, 4.15, 3.15, 'pants', 0.07),
    ellipse('pants', knee, 2.95, 2.95),
    volume(knee, ankle, 2.9, 1.55, 'pants', 0.16),
  ];
}

export function legDetails(knee: Point, ankle: Point, side: Side): PathShape[] {
  return [
    line(
      '#55625A',
      0.3,
      `M${xy(shifted(knee, 1.75 * side, 1))}Q${xy(shifted(between(knee, ankle, 0.47), 2.25 * side, 0))} ${xy(shifted(ankle, 0.75 * side, -1.5))}`,
      0.45,
    ),
    line(
      '#121B16',
      0.45,
      `M${xy(shifted(knee, -2, 1.4))}Q${xy(shifted(knee, 0, 2.2))} ${xy(shifted(knee, 1.8, 1.3))}`,
      0.7,
    ),
  ];
}

/** A bare arm under a short sleeve. */
export function arm(
  shoulder: Point,
  elbow: Point,
  wrist: Point,
  weight: number,
  side: Side,
): Shape[] {
  const s = 1 + 0.24 * (weight - 1);
  const onHand = frame(wrist, elbow, wrist, s);
  const at = (x: number, y: number) => xy(onHand(x, y));
  const hand =
    `M${at(-0.95, -0.5)}C${at(-1.2, 0.4)} ${at(-1.35, 1.3)} ${at(-1.3, 2.2)}` +
    `C${at(-1.25, 3.4)} ${at(-0.8, 4.2)} ${at(0, 4.2)}C${at(0.7, 4.2)} ${at(1.1, 3.4)} ${at(1.2, 2.2)}` +
    `C${at(1.3, 1.3)} ${at(1.2, 0.4)} ${at(0.95, -0.5)}Z`;
  const thumb = `M${at(0.8 * side, 0.35)}Q${at(2 * side, 1.2)} ${at(1.6 * side, 2.55)}Q${at(1.2 * side, 2.7)} ${at(0.85 * side, 1.9)}Z`;
  return [
    fill('#A97F61', thumb),
    merged(
      'skin',
      volume(shoulder, elbow, 2.5 * s, 1.65 * s, 'skin', 0.05),
      ellipse('skin', elbow, 1.72 * s, 1.72 * s),
      volume(elbow, wrist, 1.85 * s, 1.03 * s, 'skin', 0.08),
      fill('skin', hand),
    ),
    line(
      '#8E6A4F',
      0.16,
      `M${at(-0.4, 2.6)}L${at(-0.4, 3.9)}M${at(0.4, 2.6)}L${at(0.4, 3.9)}`,
      0.6,
    ),
    merged(
      'shirt',
      ellipse('shirt', shoulder, 2.9 * s, 2.9 * s),
      volume(shoulder, between(shoulder, elbow, 0.43), 2.9 * s, 2.55 * s, 'shirt', 0),
    ),
    line(
      '#DDB899',
      0.32,
      `M${xy(shifted(between(elbow, wrist, 0.22), -0.6, 0))}L${xy(shifted(between(elbow, wrist, 0.77), -0.2, 0))}`,
      0.65,
    ),
  ];
}
