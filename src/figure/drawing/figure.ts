import type { FigureJoints } from '../skeleton';
import { arm } from './arm';
import { headGlyph } from './head';
import { leg, trouserSeat } from './legs';
import { placed, type Shape } from './shapes';
import { bareNeck, shirt } from './trunk';

/** The instructor's shapes, from back to front. */
export function figureShapes(joints: FigureJoints): readonly Shape[] {
  const { head, neck } = joints;
  const headTurn = (Math.atan2(head.x - neck.x, neck.y - head.y) * 180) / Math.PI;
  return [
    ...leg(joints.hipL, joints.kneeL, joints.ankleL, -1),
    ...leg(joints.hipR, joints.kneeR, joints.ankleR, 1),
    ...trouserSeat(joints),
    bareNeck(joints),
    ...shirt(joints),
    ...arm(joints.shoulderL, joints.elbowL, joints.wristL, joints.armWeightL, -1),
    ...arm(joints.shoulderR, joints.elbowR, joints.wristR, joints.armWeightR, 1),
    placed(headGlyph, head, headTurn),
  ];
}
