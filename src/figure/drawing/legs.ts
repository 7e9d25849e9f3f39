import type { FigureJoints, Point, Side } from '../skeleton';
import {
  between,
  ellipse,
  fill,
  line,
  merged,
  type PathShape,
  type Shape,
  shifted,
  xy,
} from './shapes';
import { footShadow, shoe } from './shoe';
import { volume } from './volume';

/** The outline of a trouser leg, round at the hip and the knee. */
function legOutline(hip: Point, knee: Point, ankle: Point): PathShape[] {
  return [
    ellipse('pants', hip, 4.15, 4.15),
    volume(hip, knee, 4.15, 3.15, 'pants', 0.07),
    ellipse('pants', knee, 2.95, 2.95),
    volume(knee, ankle, 2.9, 1.55, 'pants', 0.16),
  ];
}

/** The outer seam and the crease at the knee of both legs. */
function legDetails({ kneeL, ankleL, kneeR, ankleR }: FigureJoints): PathShape[] {
  const seam = (knee: Point, ankle: Point, side: Side) =>
    `M${xy(shifted(knee, 1.75 * side, 1))}Q${xy(shifted(between(knee, ankle, 0.47), 2.25 * side, 0))} ${xy(shifted(ankle, 0.75 * side, -1.5))}`;
  const crease = (knee: Point) =>
    `M${xy(shifted(knee, -2, 1.4))}Q${xy(shifted(knee, 0, 2.2))} ${xy(shifted(knee, 1.8, 1.3))}`;
  return [
    line('#55625A', 0.3, seam(kneeL, ankleL, -1) + seam(kneeR, ankleR, 1), 0.45),
    line('#121B16', 0.45, crease(kneeL) + crease(kneeR), 0.7),
  ];
}

function legsFromFront(joints: FigureJoints): Shape[] {
  const { pelvis, hipL, hipR } = joints;
  const seat = [
    `M${xy(shifted(hipL, -1.7, -1))}L${xy(shifted(hipL, -3.2, 3.6))}`,
    `Q${xy(shifted(pelvis, -3, 3.5))} ${xy(shifted(pelvis, 0, 5.5))}`,
    `Q${xy(shifted(pelvis, 3, 3.5))} ${xy(shifted(hipR, 3.2, 3.6))}`,
    `L${xy(shifted(hipR, 1.7, -1))}Q${xy(shifted(pelvis, 0, -3))} ${xy(shifted(hipL, -1.7, -1))}Z`,
  ];
  return [
    shoe(joints, 'L'),
    shoe(joints, 'R'),
    merged(
      'pants',
      ...legOutline(joints.hipL, joints.kneeL, joints.ankleL),
      ...legOutline(joints.hipR, joints.kneeR, joints.ankleR),
      fill('pants', seat.join('')),
    ),
    ...legDetails(joints),
    line('#121B16', 0.35, `M${xy(shifted(pelvis, 0, 0.8))}L${xy(shifted(pelvis, 0, 4))}`),
  ];
}

const legsFromSide = (joints: FigureJoints): Shape[] => [
  shoe(joints, 'L'),
  merged('pants', ...legOutline(joints.hipL, joints.kneeL, joints.ankleL)),
  merged(
    'pants',
    ellipse('pants', joints.pelvis, 6.5, 4.6),
    ellipse('pants', joints.hipR, 4.15, 4.15),
  ),
];

export const legs = (joints: FigureJoints): Shape[] => [
  footShadow(joints.floorL),
  footShadow(joints.floorR),
  ...(joints.view === 'side' ? legsFromSide(joints) : legsFromFront(joints)),
];

/** Seen from the side, a raised thigh comes before the shirt. */
export function nearLeg(joints: FigureJoints): Shape[] {
  const { hipR, kneeR, ankleR } = joints;
  return [
    shoe(joints, 'R'),
    merged('pants', ...legOutline(between(hipR, kneeR, 0.2), kneeR, ankleR)),
  ];
}
