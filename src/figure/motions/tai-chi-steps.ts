import type { Motion } from '../motion';
import { press, rollShoulders, row, wingAfterWing } from './arm-motions';
import { raiseKnee, straightenKnee } from './leg-motions';
import { loop } from './loop';
import { aroundBall, bySeat, keeping, onBelly } from './rests';
import { full, gentle, medium, nod, tiltHead } from './stock-motions';
import {
  cloudHand,
  cloudHands,
  gather,
  growBall,
  raiseHands,
  rock,
  rockWithHands,
} from './tai-chi-motions';
import {
  arcAfterArc,
  bendAside,
  breathe,
  floatUp,
  sitTall,
  spiral,
  turnTrunk,
} from './trunk-motions';

/** What the instructor does in each workout, step by step. */
export const taiChiSteps: Record<string, readonly Motion[]> = {
  'taichi-open-close': [
    { ...breathe(aroundBall), view: 'front' },
    growBall(),
    growBall(1),
    loop(6000, {
      0: { torsoTilt: 0, torsoShift: -1, headTilt: 0 },
      0.25: { torsoTilt: 11, torsoShift: 1.5, headTilt: -4 },
      0.5: { torsoTilt: 0, torsoShift: -1, headTilt: 0 },
      0.75: { torsoTilt: -11, torsoShift: 1.5, headTilt: 4 },
    }),
  ],
  'taichi-cloud-hands': [gentle('breathOpen'), cloudHand, cloudHands, gather],
  'taichi-balance-seated': [sitTall, rock, rockWithHands],
  'taichi-breath-flow': [
    raiseHands(5600, 0.45),
    raiseHands(7600, 0.32),
    raiseHands(6500, 0.38, 0.14),
  ],
  'taichi-neck-flow': [gentle('breathOpen'), medium('armsOpen'), tiltHead, wingAfterWing],
  'taichi-spiral-turn': [
    { ...breathe(aroundBall), view: 'front' },
    keeping(aroundBall, full('neckTurn')),
    turnTrunk(0.7, aroundBall),
    spiral,
    floatUp,
    { ...breathe(onBelly), view: 'front' },
  ],
  'taichi-push-draw': [gentle('breathOpen'), press(0.9), row(), wingAfterWing, breathe()],
  'taichi-shoulder-wave': [
    breathe(),
    rollShoulders(),
    { ...full('shoulderRoll'), flows: true },
    medium('armsOpen'),
    nod,
  ],
  'taichi-moon-arc': [gentle('breathOpen'), bendAside(0.7), bendAside(), arcAfterArc, breathe()],
  'taichi-step-flow': [
    breathe(bySeat),
    raiseKnee(0.8),
    straightenKnee(0.9),
    raiseKnee(0.5),
    breathe(),
  ],
};
