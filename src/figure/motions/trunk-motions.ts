import type { Motion } from '../motion';
import type { Pose } from '../pose';
import { arms } from '../pose-parts';
import { loop, onBothSides, sideToSide, thereAndBack } from './loop';
import { aroundBall, bentAtSides, fromSide, onThighs } from './rests';

/** `s` is how far a movement goes, 1 being all the way. */

/** Sitting and breathing; the trunk rises and sinks a little. */
export const breathe = (rest: Partial<Pose> = onThighs): Motion =>
  fromSide(
    thereAndBack(
      6500,
      { ...rest, torsoLean: 2, torsoShift: 0.8, headNod: 6 },
      { ...rest, torsoLean: -2, torsoShift: -1, shoulderRise: 0.6, headNod: -2 },
      [0.4, 0.46],
    ),
  );

const tall = { torsoLean: 0, torsoShift: -2.6, headNod: -2 };
const low = { torsoLean: -4, torsoShift: 3, headNod: 10 };

export const sitTall: Motion = fromSide(
  thereAndBack(5400, { ...onThighs, ...low }, { ...onThighs, ...tall }, [0.4, 0.6]),
);

/** The elbows bend on the way up. */
export const riseWithElbows: Motion = fromSide(
  thereAndBack(5400, { ...onThighs, ...low }, { ...bentAtSides, ...tall }),
);

/** The pelvis rolls back and the back grows round, then both come up again. */
export const rollPelvis: Motion = fromSide(
  loop(5200, {
    0: { ...onThighs, torsoLean: 6, torsoShift: -1.5, headNod: -3 },
    0.5: {
      ...onThighs,
      torsoLean: -8,
      torsoShift: 5.5,
      headNod: 20,
    },
  }),
);

/** Forward from the hips with a long back; the hands slide to the knees. */
export function bow(s = 1, rest: Partial<Pose> = onThighs): Motion {
  const bowed = { ...rest, torsoLean: 27 * s, headNod: -6 };
  return fromSide(thereAndBack(5200, { ...rest, torsoLean: -1 }, bowed));
}

const arc = (s = 1): Partial<Pose> => ({
  onThighR: 1,
  armLiftL: 118 + 34 * s,
  elbowL: 56,
  torsoTilt: 19 * s,
  headTilt: 5 * s,
});

/** One hand draws an arc over the head, and the trunk goes along; the other hand lies on its thigh. */
export function bendAside(s = 1): Motion {
  return onBothSides(thereAndBack(6000, onThighs, arc(s), [0.42, 0.58]));
}

export const arcAfterArc: Motion = sideToSide(9000, arc());

/** Knees stay, the chest turns, and the head comes last. */
export function turnTrunk(s = 1, rest: Partial<Pose> = bentAtSides): Motion {
  const turned = { ...rest, torsoTurn: 40 * s, headTurn: 16 * s };
  return onBothSides(thereAndBack(5000, rest, turned));
}

/** The same from side to side, each end being the next beginning. */
export const spiral: Motion = sideToSide(8000, { ...aroundBall, torsoTurn: 40, headTurn: 16 });

/** The hands float up with the body, and sink with it. */
export const floatUp: Motion = fromSide(
  thereAndBack(
    6500,
    { ...arms({ lift: 8, swing: 18, elbow: 40, elbowTurn: 110 }), ...low },
    { ...arms({ lift: 10, swing: 58, elbow: 22, elbowTurn: 100, hand: -25 }), ...tall },
    [0.44, 0.48],
  ),
);
