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
  const backrest = shifted(between(joints.neck, joints.pelvis, 0.45), fromSide ? 8 : 1.5, 0);
  return [
    ellipse('shadow', backrest, fromSide ? 8 : 14, 19),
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
