import type { FigureJoints, Point } from '../skeleton';
import { between, frame, line, type PathShape, shifted, xy } from './shapes';

/** Where a resistance band runs while somebody exercises with it. */
export type BandPlace =
  | 'between hands'
  | 'under thighs'
  | 'under feet'
  | 'under one foot'
  | 'behind back'
  | 'around thighs'
  | 'around ankle'
  | 'to the front'
  | 'to one side';

const RUBBER = '#E2A544';

/** The lines of the band, in front of the figure. */
export function band(joints: FigureJoints, place: BandPlace): PathShape[] {
  const fist = (name: 'L' | 'R'): Point =>
    frame(joints[`wrist${name}`], joints[`elbow${name}`], joints[`wrist${name}`])(0, 2.4);
  const [left, right] = [fist('L'), fist('R')];
  const lines = (...ends: readonly (readonly [Point, Point])[]) => [
    line(RUBBER, 1.1, ends.map(([from, to]) => `M${xy(from)}L${xy(to)}`).join('')),
  ];
  switch (place) {
    case 'between hands':
      return lines([left, right]);
    case 'under thighs':
      return lines(
        [left, shifted(between(joints.hipL, joints.kneeL, 0.6), 0, 3.4)],
        [right, shifted(between(joints.hipR, joints.kneeR, 0.6), 0, 3.8)],
      );
    case 'under feet':
      return lines([left, shifted(joints.ankleL, -2, 3)], [right, shifted(joints.ankleR, -2, 3)]);
    case 'under one foot':
      return lines([left, shifted(joints.ankleL, -3, 2)], [right, shifted(joints.ankleL, -3, 2)]);
    case 'behind back':
      return lines([right, shifted(joints.shoulderR, 1, 7)]);
    case 'around thighs': {
      const [l, r] = [
        between(joints.hipL, joints.kneeL, 0.8),
        between(joints.hipR, joints.kneeR, 0.8),
      ];
      return [line(RUBBER, 1.8, `M${xy(shifted(l, -3.2, -0.5))}L${xy(shifted(r, 3.2, -0.5))}`)];
    }
    case 'around ankle':
      return lines([shifted(joints.ankleL, 0, -2), { x: 63, y: 88 }]);
    case 'to the front':
      return lines([left, { x: 0, y: 42 }], [right, { x: 0, y: 43 }]);
    case 'to one side':
      return lines([between(left, right, 0.5), { x: 100, y: 44 }]);
  }
}
