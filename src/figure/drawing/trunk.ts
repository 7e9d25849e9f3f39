import { type FigureJoints, shifted } from '../skeleton';
import { bent, between, fill, line, type PathShape, xy } from './shapes';
import { volume } from './volume';

export function bareNeck({ neck, head }: FigureJoints): PathShape {
  return volume(between(neck, head, 0.61), shifted(neck, 0, 1.4), 1.7, 2.4, 'skin', 0);
}

export function shirt({ neck, pelvis, shoulderL, shoulderR, hipL, hipR }: FigureJoints) {
  const sL = shifted(shoulderL, -0.8, -0.9);
  const sR = shifted(shoulderR, 0.8, -0.9);
  const hL = shifted(hipL, -1.7, -1);
  const hR = shifted(hipR, 1.7, -1);
  const collar = (x: number, y: number) => xy(shifted(neck, x, y));
  const outline = [
    `M${xy(sL)}Q${collar(-4, -2.6)} ${collar(-2.5, -1.4)}`,
    `Q${collar(0, 1.1)} ${collar(2.5, -1.4)}Q${collar(4, -2.6)} ${xy(sR)}`,
    `C${xy(between(sR, hR, 0.3))} ${xy(shifted(hR, 0.3, -5))} ${xy(hR)}`,
    `Q${xy(shifted(pelvis, 0, 1))} ${xy(hL)}`,
    `C${xy(shifted(hL, -0.3, -5))} ${xy(between(sL, hL, 0.3))} ${xy(sL)}Z`,
  ];
  /** A fold from the shoulder to the hip, with the x offsets of its start, middle and end. */
  const fold = (
    s: typeof sL,
    h: typeof hL,
    [start, middle, end]: readonly [number, number, number],
  ) => bent(shifted(s, start, 0), shifted(between(s, h, 0.42), middle, 0), shifted(h, end, -1.5));
  const chest = bent(between(sL, hL, 0.5), shifted(neck, -2, 9.5), between(sR, hR, 0.5));
  const waist = bent(shifted(hL, 0.6, -0.7), shifted(pelvis, 0, 0.4), shifted(hR, -0.6, -0.7));
  return [
    fill('shirt', outline.join('')),
    line('#93A19A', 0.27, fold(sL, hL, [1.8, 2, 0.7]), 0.48),
    line('#121A17', 0.45, fold(sR, hR, [-1.5, -1, -0.5]), 0.65),
    line('#93A19A', 0.22, chest, 0.3),
    line('#161E1B', 0.52, waist, 0.8),
  ];
}
