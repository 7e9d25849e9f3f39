import type { Motion } from '../motion';
import { arms } from '../pose-parts';
import { curl, press, reachUp, rollShoulders, row, shrug } from './arm-motions';
import {
  circleAnkle,
  drawToesUp,
  liftToes,
  march,
  pumpAnkle,
  pushOff,
  raiseKnee,
  restOnHeel,
  slideLegs,
  stepOut,
  straightenKnee,
} from './leg-motions';
import { alternating, loop } from './loop';
import {
  bySeat,
  fromSide,
  keeping,
  onBellyAndChest,
  onShoulders,
  onThighs,
  palmsUp,
  thumbsUp,
} from './rests';
import { full, gentle, leanBack, medium, nod, tiltHead } from './stock-motions';
import {
  bendAside,
  bow,
  breathe,
  riseWithElbows,
  rollPelvis,
  sitTall,
  turnTrunk,
} from './trunk-motions';

const legsOpen = keeping({ thighOpenL: 16, thighOpenR: 16 }, { ...breathe(), view: 'front' });

/** What the instructor does in each workout, step by step. */
export const chairSteps: Record<string, readonly Motion[]> = {
  'chair-wakeup': [
    loop(6000, {
      0: { torsoShift: 0, headNod: 0, ...arms({ lift: 8, elbow: 20 }) },
      0.35: { torsoShift: -3, headNod: -2, ...arms({ lift: 13, elbow: 22 }) },
      0.8: { torsoShift: 1, headNod: 1, ...arms({ lift: 6, elbow: 18 }) },
    }),
    rollShoulders(),
    alternating(5600, {
      0: { torsoShift: 0, headTilt: 0 },
      0.3: { torsoShift: -2, headTilt: 13 },
      0.62: { torsoShift: -1, headTilt: 12 },
      0.9: { torsoShift: 0, headTilt: 2 },
    }),
    drawToesUp,
    { ...breathe(onBellyAndChest), view: 'front' },
  ],
  'chair-legs': [
    fromSide(
      alternating(4400, {
        0: { kneeLiftR: 0 },
        0.22: { kneeLiftR: 0.72 },
        0.64: { kneeLiftR: 0.72 },
      }),
    ),
    liftToes,
    march(),
    bow(),
    slideLegs,
  ],
  'chair-core': [
    loop(6000, {
      0: { torsoShift: 0, headNod: 0, ...arms({ lift: 32, elbow: 112, depth: 0.3 }) },
      0.42: { torsoShift: -2, headNod: -2, ...arms({ lift: 39, elbow: 106, depth: 0.28 }) },
      0.75: { torsoShift: 1.5, headNod: 2, ...arms({ lift: 28, elbow: 118, depth: 0.32 }) },
    }),
    rollPelvis,
    turnTrunk(0.8, onShoulders),
    reachUp,
  ],
  'chair-evening': [
    loop(7000, {
      0: { torsoShift: 2.5, headNod: 3, ...arms({ lift: 5 }) },
      0.4: { torsoShift: -2, headNod: -1, ...arms({ lift: 15 }) },
    }),
    shrug,
    alternating(5000, {
      0: { torsoTilt: 0, torsoShift: 0, headTilt: 0, armLiftL: 8 },
      0.3: { torsoTilt: 2, torsoShift: -2, headTilt: 13, armLiftL: 3 },
      0.65: { torsoTilt: 1.5, torsoShift: -1.5, headTilt: 11, armLiftL: 4 },
    }),
    loop(7000, {
      0: { torsoShift: 2.5, headNod: 6, ...arms({ lift: 4 }) },
      0.32: { torsoShift: -1, headNod: 2, ...arms({ lift: 10 }) },
    }),
  ],
  'chair-shoulder-release': [rollShoulders(), row(), tiltHead, nod, gentle('breathOpen')],
  'chair-shoulder-open': [gentle('breathOpen'), medium('armsOpen'), row(), rollShoulders(0.7)],
  'chair-shoulder-raises': [
    thumbsUp(gentle('armsAlternate')),
    gentle('armsOpen'),
    curl(),
    medium('armsOpen'),
    breathe(),
  ],
  'chair-shoulder-press': [curl(), press(), row(), press(), rollShoulders()],
  'chair-shoulder-reach': [
    medium('armsAlternate'),
    bendAside(),
    turnTrunk(0.8),
    medium('breathOpen'),
  ],
  'chair-core-anchor': [breathe(), riseWithElbows, sitTall, press()],
  'chair-spine-rotation': [sitTall, turnTrunk(0.6), tiltHead, turnTrunk()],
  'chair-side-support': [breathe(), bendAside(0.7), bendAside(), medium('armsAlternate')],
  'chair-core-arm-stability': [
    rollShoulders(),
    medium('armsAlternate'),
    row(),
    medium('armsOpen'),
    breathe(),
  ],
  'chair-core-knee-drive': [
    keeping(bySeat, sitTall),
    raiseKnee(),
    straightenKnee(),
    raiseKnee(0.5),
    gentle('breathOpen'),
  ],
  'chair-march-seated': [
    breathe(),
    raiseKnee(0.5),
    march(),
    raiseKnee(),
    keeping(onThighs, raiseKnee(0.35)),
  ],
  'chair-knee-extension': [
    fromSide(gentle('legExtend')),
    straightenKnee(0.9),
    fromSide(medium('legExtend')),
    fromSide(full('legExtend')),
    breathe(),
  ],
  'chair-ankle-calf': [pumpAnkle, restOnHeel, circleAnkle, pushOff, breathe()],
  'chair-hip-opener': [rollPelvis, turnTrunk(0.8), stepOut(), bendAside(), legsOpen],
  'chair-leg-release': [breathe(), restOnHeel, drawToesUp, bow(), breathe()],
  'chair-neck-release': [breathe(), nod, tiltHead, rollShoulders()],
  'chair-upper-back-open': [breathe(), row(), press(), thumbsUp(gentle('armsOpen'))],
  'chair-twist-side': [sitTall, turnTrunk(), bendAside(), riseWithElbows],
  'chair-evening-breath': [gentle('breathOpen'), gentle('armsOpen'), row(), breathe()],
  'chair-evening-neck': [gentle('breathOpen'), nod, tiltHead, rollShoulders(), breathe()],
  'chair-evening-spine': [breathe(), turnTrunk(0.7), bendAside(0.7), rollPelvis, leanBack],
  'chair-evening-legs': [breathe(), straightenKnee(0.8), raiseKnee(0.4), breathe()],
  'chair-evening-arms': [
    gentle('breathOpen'),
    curl({ grip: 1 }),
    press(0.8),
    gentle('armsAlternate'),
    breathe({ ...palmsUp, ...onThighs }),
  ],
};
