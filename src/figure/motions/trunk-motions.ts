import type { Motion } from '../motion';
import type { Pose } from '../pose';
import { arms } from '../pose-parts';
import { loop, onBothSides, thereAndBack } from './loop';
import { bentAtSides, fromSide, onThighs } from './rests';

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
/** The hands stay on the thighs while the shoulders rise and sink. */
const tallOnThighs = { ...tall, ...arms({ lift: 6, swing: 15, elbow: 24, elbowTurn: 126 }) };
const lowOnThighs = { ...low, ...arms({ lift: 19, swing: 10, elbow: 69, elbowTurn: 126 }) };

export const sitTall: Motion = fromSide(thereAndBack(5400, lowOnThighs, tallOnThighs, [0.4, 0.6]));

/** The elbows bend on the way up. */
export const riseWithElbows: Motion = fromSide(
  thereAndBack(5400, lowOnThighs, { ...bentAtSides, ...tall }),
);

/** The pelvis rolls back and the back grows round, then both come up again. */
export const rollPelvis: Motion = fromSide(
  loop(5200, {
    0: { ...onThighs, torsoLean: 6, torsoShift: -1.5, headNod: -3 },
    0.5: {
      ...arms({ lift: 21, swing: 15, elbow: 77, elbowTurn: 124 }),
      torsoLean: -8,
      torsoShift: 5.5,
      headNod: 20,
    },
  }),
);

/** Forward from the hips with a long back; the hands slide to the knees. */
export function bow(s = 1, rest?: Partial<Pose>): Motion {
  const onKnees = arms({
    lift: 13 + 13 * s,
    swing: 7 - 21 * s,
    elbow: 51 + 27 * s,
    elbowTurn: 128,
  });
  const bowed = { ...(rest ?? onKnees), torsoLean: 27 * s, headNod: -6 };
  return fromSide(thereAndBack(5200, { ...(rest ?? onThighs), torsoLean: -1 }, bowed));
}

/** Knees stay, the chest turns, and the head comes last. */
export function turnTrunk(s = 1, rest: Partial<Pose> = bentAtSides): Motion {
  const turned = { ...rest, torsoTurn: 40 * s, headTurn: 16 * s };
  return onBothSides(thereAndBack(5000, rest, turned));
}

/** The hands float up with the body, and sink with it. */
export const floatUp: Motion = fromSide(
  thereAndBack(
    6500,
    { ...arms({ lift: 8, swing: 18, elbow: 40, elbowTurn: 110 }), ...low },
    { ...arms({ lift: 10, swing: 58, elbow: 22, elbowTurn: 100, hand: -25 }), ...tall },
    [0.44, 0.48],
  ),
);
