import type { FigureJoints } from '../skeleton';
import { legDetails, legOutline } from './limbs';
import {
  between,
  fill,
  frame,
  line,
  merged,
  type PathShape,
  type Shape,
  shifted,
  xy,
} from './shapes';
import { footShadow, shoe } from './shoe';
import { volume } from './volume';

export function trousers(joints: FigureJoints): Shape[] {
  const { pelvis, hipL, kneeL, ankleL, hipR, kneeR, ankleR } = joints;
  const seat = [
    `M${xy(shifted(hipL, -1.7, -1))}L${xy(shifted(hipL, -3.2, 3.6))}`,
    `Q${xy(shifted(pelvis, -3, 3.5))} ${xy(shifted(pelvis, 0, 5.5))}`,
    `Q${xy(shifted(pelvis, 3, 3.5))} ${xy(shifted(hipR, 3.2, 3.6))}`,
    `L${xy(shifted(hipR, 1.7, -1))}Q${xy(shifted(pelvis, 0, -3))} ${xy(shifted(hipL, -1.7, -1))}Z`,
  ];
  return [
    footShadow(kneeL, -1),
    footShadow(kneeR, 1),
    shoe(kneeL, ankleL, -1),
    shoe(kneeR, ankleR, 1),
    merged(
      'pants',
      ...legOutline(hipL, kneeL, ankleL),
      ...legOutline(hipR, kneeR, ankleR),
      fill('pants', seat.join('')),
    ),
    ...legDetails(kneeL, ankleL, -1),
    ...legDetails(kneeR, ankleR, 1),
    line('#121B16', 0.35, `M${xy(shifted(pelvis, 0, 0.8))}L${xy(shifted(pelvis, 0, 4))}`),
  ];
}

export function neckShapes({ neck, head, pelvis }: FigureJoints): PathShape[] {
  const collar = frame(neck, neck, pelvis);
  const chin = frame(head, head, neck);
  return [
    volume(between(neck, head, 0.61), collar(0, 1.4), 1.7, 2.4, 'skin', 0),
    fill('#6B4630', `M${xy(chin(-1.75, 4))}Q${xy(chin(0.4, 8))} ${xy(chin(1.75, 4))}Z`, 0.3),
  ];
}

export function shirt({ neck, pelvis, hipL, hipR }: FigureJoints): PathShape[] {
  const at = frame(neck, neck, pelvis);
  const onTrunk = (x: number, y: number) => xy(at(x, y));
  const sL = at(-10.3, -0.9);
  const sR = at(10.3, -0.9);
  const hL = shifted(hipL, -1.7, -1);
  const hR = shifted(hipR, 1.7, -1);
  const outline = [
    `M${xy(sL)}L${onTrunk(-9.5, -2.8)}`,
    `C${onTrunk(-7.5, -2.9)} ${onTrunk(-4.5, -3)} ${onTrunk(-2.1, -3.9)}`,
    `Q${onTrunk(0, 1.6)} ${onTrunk(2.1, -3.9)}`,
    `C${onTrunk(4.5, -3)} ${onTrunk(7.5, -2.9)} ${onTrunk(9.5, -2.8)}L${xy(sR)}`,
    `C${xy(between(sR, hR, 0.3))} ${xy(shifted(hR, 0.3, -5))} ${xy(hR)}`,
    `Q${xy(shifted(pelvis, 0, 1))} ${xy(hL)}`,
    `C${xy(shifted(hL, -0.3, -5))} ${xy(between(sL, hL, 0.3))} ${xy(sL)}Z`,
  ];
  return [
    fill('shirt', outline.join('')),
    line(
      '#68746F',
      0.27,
      `M${xy(shifted(sL, 1.8, 0))}Q${xy(shifted(between(sL, hL, 0.42), 2, 0))} ${xy(shifted(hL, 0.7, -1.5))}`,
      0.48,
    ),
    line(
      '#121A17',
      0.45,
      `M${xy(shifted(sR, -1.5, 0))}Q${xy(shifted(between(sR, hR, 0.42), -1, 0))} ${xy(shifted(hR, -0.5, -1.5))}`,
      0.65,
    ),
    line(
      '#68746F',
      0.22,
      `M${xy(between(sL, hL, 0.5))}Q${onTrunk(-2, 9.5)} ${xy(between(sR, hR, 0.5))}`,
      0.3,
    ),
    line(
      '#1A2320',
      0.52,
      `M${xy(shifted(hL, 0.6, -0.7))}Q${xy(shifted(pelvis, 0, 0.4))} ${xy(shifted(hR, -0.6, -0.7))}`,
      0.8,
    ),
  ];
}
