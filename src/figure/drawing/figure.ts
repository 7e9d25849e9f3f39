import type { FigureJoints } from '../skeleton';
import { type BandPlace, band } from './band';
import { head } from './head';
import { legs, nearLeg } from './legs';
import { arm } from './limbs';
import { between, ellipse, type Shape, shifted } from './shapes';
import { neckShapes, shirt } from './trunk';

/** The instructor, from back to front. */
export function figureShapes(joints: FigureJoints, place?: BandPlace): Shape[] {
  const fromSide = joints.view === 'side';
  const farArm = arm(joints, 'L');
  const rubber = place ? band(joints, place) : [];
  const behindLegs = place === 'around ankle';
  const onBackrest = fromSide
    ? ellipse('shadow', shifted(joints.pelvis, 7, -14), 6.5, 16)
    : ellipse('shadow', shifted(between(joints.neck, joints.pelvis, 0.45), 1.5, 0), 14, 19);
  return [
    onBackrest,
    ...(behindLegs ? rubber : []),
    ...legs(joints),
    ...(fromSide ? farArm : []),
    ...neckShapes(joints),
    ...shirt(joints),
    ...head(joints),
    ...(fromSide ? nearLeg(joints) : farArm),
    ...arm(joints, 'R'),
    ...(behindLegs ? [] : rubber),
  ];
}
