import type { Motion } from '../motion';
import { arms } from '../pose-parts';
import {
  checkBand,
  curl,
  press,
  pressOneArm,
  pullApart,
  pullOneArm,
  rollShoulders,
  row,
  rowBand,
} from './arm-motions';
import {
  march,
  oneSide,
  openLegs,
  pressToes,
  raiseKnee,
  stepOut,
  straightenKnee,
  straightenShortly,
} from './leg-motions';
import { loop } from './loop';
import { bentAtSides, keeping } from './rests';
import { gentle, leanBack, lookAtThighs, medium, tiltHead, withBand } from './stock-motions';
import { bendAside, bow, breathe, sitTall, turnTrunk } from './trunk-motions';

const beforeChest = arms({ lift: 18, swing: 16, elbow: 98, elbowTurn: 122 });

/** What the instructor does in each workout, step by step. */
export const bandSteps: Record<string, readonly Motion[]> = {
  'band-row-seated': [
    withBand('under feet', lookAtThighs),
    withBand('under feet', row()),
    withBand('under feet', {
      ...loop(3600, {
        0: { headNod: 0, ...arms({ lift: 28, elbow: 30, depth: 0.7 }) },
        0.35: { headNod: -4, ...arms({ lift: 78, elbow: 12, depth: 0.28 }) },
        0.48: { headNod: -3.5, ...arms({ lift: 75, elbow: 13, depth: 0.3 }) },
      }),
      stillFrame: 1,
    }),
    loop(4600, {
      0: { headNod: 0, ...arms({ lift: 8, elbow: 20, depth: 0 }) },
      0.3: { headNod: -2, ...arms({ lift: 20, elbow: 30, depth: 0.2 }) },
      0.55: { headNod: 1, ...arms({ lift: 5, elbow: 16, depth: 0.04 }) },
      0.8: { headNod: 2, ...arms({ lift: 15, elbow: 26, depth: 0.12 }) },
    }),
  ],
  'band-press': [
    withBand('behind back', press(0)),
    withBand('behind back', press()),
    withBand('behind back', pressOneArm),
  ],
  'band-legs': [
    withBand('above knees', bow(0.8)),
    withBand('above knees', openLegs(3500, 0.15)),
    withBand('above knees', openLegs(6000, 0.4)),
  ],
  'band-posture': [
    checkBand,
    pullApart(),
    withBand(
      'between hands',
      loop(4400, {
        0: { headNod: 6, ...arms({ lift: 24, elbow: 22, depth: 0.7 }) },
        0.28: { headNod: 1, ...arms({ lift: 100, elbow: 15, depth: 0.52 }) },
        0.46: { headNod: -5, ...arms({ lift: 150, elbow: 8, depth: 0.32 }) },
        0.68: { headNod: -2, ...arms({ lift: 102, elbow: 12, depth: 0.44 }) },
        0.86: { headNod: 4, ...arms({ lift: 52, elbow: 18, depth: 0.6 }) },
      }),
    ),
    breathe(),
  ],
  'band-neck-support': [
    pullApart(),
    rowBand,
    withBand('under thighs', curl({ elbow: 62 })),
    tiltHead,
  ],
  'band-curl-press': [
    withBand('under thighs', checkBand),
    withBand('under thighs', curl({ elbow: 62 })),
    withBand('under thighs', medium('armsAlternate')),
    withBand('behind back', press()),
    rollShoulders(),
  ],
  'band-row-anchored': [
    withBand('to the front', row(0.25)),
    withBand('to the front', row()),
    withBand('to the front', row()),
    rollShoulders(),
    breathe(),
  ],
  'band-pull-apart': [checkBand, pullApart(), pullApart(0.5), pullOneArm(), breathe()],
  'band-twist-pull': [
    withBand('to one side', keeping(beforeChest, { ...sitTall, view: 'front' })),
    withBand('to one side', { ...breathe(beforeChest), view: 'front' }),
    withBand('to one side', oneSide(turnTrunk(1, beforeChest))),
    bendAside(),
    breathe(),
  ],
  'band-shoulder-rotate': [
    keeping({ ...bentAtSides, handTurnL: 150, handTurnR: 150 }, checkBand),
    rowBand,
    rowBand,
    rollShoulders(),
    gentle('breathOpen'),
  ],
  'band-knee-extend': [
    withBand('around ankle', keeping({ headNod: 16 }, bow(0.9))),
    withBand('around ankle', oneSide(straightenKnee(0.9))),
    withBand('around ankle', oneSide(straightenKnee(0.9))),
    withBand('around ankle', oneSide(straightenShortly)),
    raiseKnee(0.5),
  ],
  'band-hip-march': [
    withBand('above knees', lookAtThighs),
    withBand('above knees', raiseKnee(0.8)),
    withBand('above knees', raiseKnee(0.8)),
    withBand('above knees', march(0.6, 2200)),
    breathe(),
  ],
  'band-ankle-press': [
    withBand('under one foot', pressToes),
    withBand('under one foot', pressToes),
    withBand('under one foot', pressToes),
    raiseKnee(0.4),
  ],
  'band-seated-hinge': [
    withBand('under feet', lookAtThighs),
    withBand('under feet', bow(0.8, bentAtSides)),
    withBand('under feet', bow(0.8, bentAtSides)),
    bow(0.8),
    leanBack,
  ],
  'band-hip-open-side': [
    withBand('above knees', { ...lookAtThighs, view: 'front' }),
    withBand('above knees', stepOut()),
    withBand('above knees', stepOut()),
    withBand('above knees', stepOut(0.8)),
    breathe(),
  ],
};
