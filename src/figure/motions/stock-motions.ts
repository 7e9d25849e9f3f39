import { type Archetype, motionFor } from '../archetypes';
import type { BandPlace } from '../drawing/band';
import type { Motion } from '../motion';
import { arms } from '../pose-parts';
import {
  checkBand,
  curl,
  press,
  pullApart,
  pullOneArm,
  rollShoulders,
  row,
  wingAfterWing,
} from './arm-motions';
import {
  circleAnkle,
  drawToesUp,
  march,
  pressToes,
  pumpAnkle,
  pushOff,
  raiseKnee,
  restOnHeel,
  sameLeg,
  stepOut,
  straightenKnee,
  straightenShortly,
} from './leg-motions';
import { aroundBall, bentAtSides, bySeat, fromSide, keeping, onBelly, onThighs } from './rests';
import {
  bow,
  breathe,
  floatUp,
  riseWithElbows,
  rollPelvis,
  sitTall,
  turnTrunk,
} from './trunk-motions';

const gentle = (name: Archetype): Motion => motionFor(name, { range: 'gentle' });
const medium = (name: Archetype): Motion => motionFor(name, { range: 'medium' });
const full = (name: Archetype): Motion => motionFor(name, { range: 'full' });

const tiltHead = keeping(onThighs, full('neckTurn'));
const nod = fromSide(keeping(onThighs, gentle('neckNod')));
const leanBack = keeping({ torsoLean: -6 }, breathe());
const legsOpen = keeping({ thighOpenL: 16, thighOpenR: 16 }, { ...breathe(), view: 'front' });

const withBand = (band: BandPlace, motion: Motion): Motion => ({ ...motion, band });
const beforeBelly = arms({ lift: 14, swing: 8, elbow: 80, elbowTurn: 125 });
const lookAtThighs = keeping({ headNod: 20, torsoLean: 8 }, breathe());

/** Workouts whose steps are stock motions, in the order of their steps. */
export const stockMotions: Record<string, readonly Motion[]> = {
  'chair-shoulder-release': [rollShoulders(), row(), tiltHead, nod, gentle('breathOpen')],
  'chair-shoulder-open': [gentle('breathOpen'), medium('armsOpen'), row(), rollShoulders(0.7)],
  'chair-shoulder-raises': [
    gentle('armsAlternate'),
    gentle('armsOpen'),
    curl(),
    medium('armsOpen'),
    breathe(),
  ],
  'chair-shoulder-press': [curl(), press(), row(), press(), rollShoulders()],
  'chair-shoulder-reach': [
    medium('armsAlternate'),
    full('sideBend'),
    turnTrunk(0.8),
    medium('breathOpen'),
  ],
  'chair-core-anchor': [breathe(), riseWithElbows, sitTall, press()],
  'chair-spine-rotation': [sitTall, turnTrunk(0.6), tiltHead, turnTrunk()],
  'chair-side-support': [breathe(), medium('sideBend'), full('sideBend'), medium('armsAlternate')],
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
  'chair-hip-opener': [rollPelvis, turnTrunk(0.8), stepOut(), full('sideBend'), legsOpen],
  'chair-leg-release': [breathe(), restOnHeel, drawToesUp, bow(), breathe()],
  'chair-neck-release': [breathe(), nod, tiltHead, rollShoulders()],
  'chair-upper-back-open': [breathe(), row(), press(), gentle('armsOpen')],
  'chair-twist-side': [sitTall, turnTrunk(), full('sideBend'), riseWithElbows],
  'taichi-neck-flow': [gentle('breathOpen'), medium('armsOpen'), tiltHead, wingAfterWing],
  'band-neck-support': [
    pullApart(),
    withBand('between hands', row()),
    withBand('under thighs', curl()),
    tiltHead,
  ],
  'band-curl-press': [
    withBand('under thighs', checkBand),
    withBand('under thighs', curl()),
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
    withBand('to one side', keeping(beforeBelly, { ...sitTall, view: 'front' })),
    withBand('to one side', { ...breathe(beforeBelly), view: 'front' }),
    withBand('to one side', sameLeg(turnTrunk(1, beforeBelly))),
    full('sideBend'),
    breathe(),
  ],
  'band-shoulder-rotate': [
    checkBand,
    withBand('between hands', row()),
    withBand('between hands', row()),
    rollShoulders(),
    gentle('breathOpen'),
  ],
  'band-knee-extend': [
    withBand('around ankle', bow(0.8)),
    withBand('around ankle', sameLeg(straightenKnee(0.9))),
    withBand('around ankle', sameLeg(straightenKnee(0.9))),
    withBand('around ankle', sameLeg(straightenShortly)),
    raiseKnee(0.5),
  ],
  'band-hip-march': [
    withBand('around thighs', lookAtThighs),
    withBand('around thighs', raiseKnee(0.8)),
    withBand('around thighs', raiseKnee(0.8)),
    withBand('around thighs', march(0.6, 2200)),
    breathe(),
  ],
  'band-ankle-press': [
    withBand('under one foot', sameLeg(pressToes)),
    withBand('under one foot', sameLeg(pressToes)),
    withBand('under one foot', sameLeg(pressToes)),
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
    withBand('around thighs', { ...lookAtThighs, view: 'front' }),
    withBand('around thighs', stepOut()),
    withBand('around thighs', stepOut()),
    withBand('around thighs', stepOut(0.8)),
    breathe(),
  ],
  'taichi-spiral-turn': [
    breathe(aroundBall),
    keeping(aroundBall, full('neckTurn')),
    turnTrunk(0.7, aroundBall),
    turnTrunk(1, aroundBall),
    floatUp,
    breathe(onBelly),
  ],
  'taichi-push-draw': [gentle('breathOpen'), press(0.9), row(), wingAfterWing, breathe()],
  'taichi-shoulder-wave': [
    breathe(),
    rollShoulders(),
    full('shoulderRoll'),
    medium('armsOpen'),
    nod,
  ],
  'taichi-moon-arc': [
    gentle('breathOpen'),
    medium('sideBend'),
    full('sideBend'),
    full('sideBend'),
    breathe(),
  ],
  'taichi-step-flow': [
    breathe(bySeat),
    raiseKnee(0.8),
    straightenKnee(0.9),
    raiseKnee(0.5),
    breathe(),
  ],
  'chair-evening-breath': [gentle('breathOpen'), gentle('armsOpen'), row(), breathe()],
  'chair-evening-neck': [gentle('breathOpen'), nod, tiltHead, rollShoulders(), breathe()],
  'chair-evening-spine': [breathe(), turnTrunk(0.7), medium('sideBend'), rollPelvis, leanBack],
  'chair-evening-legs': [breathe(), straightenKnee(0.8), raiseKnee(0.4), breathe()],
  'chair-evening-arms': [
    gentle('breathOpen'),
    curl(),
    press(0.8),
    gentle('armsAlternate'),
    breathe(),
  ],
};
