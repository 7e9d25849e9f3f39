import type { FigureJoints } from '../skeleton';
import { headGlyph } from './head';
import { arm } from './limbs';
import { between, ellipse, placed, type Shape, shifted } from './shapes';
import { neckShapes, shirt, trousers } from './trunk';

/** The instructor, from back to front. */
export function figureShapes(joints: FigureJoints): Shape[] {
  const { head, neck } = joints;
  const headTurn = (Math.atan2(head.x - neck.x, neck.y - head.y) * 180) / Math.PI;
  return [
    ellipse('shadow', shifted(between(neck, joints.pelvis, 0.45), 1.5, 0), 14, 19),
    ...trousers(joints),
    ...neckShapes(joints),
    ...shirt(joints),
    ...arm(joints.shoulderL, joints.elbowL, joints.wristL, joints.armWeightL, -1),
    ...arm(joints.shoulderR, joints.elbowR, joints.wristR, joints.armWeightR, 1),
    placed(headGlyph, head, headTurn),
  ];
}
