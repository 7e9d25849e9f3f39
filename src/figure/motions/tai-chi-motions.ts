import type { Motion } from '../motion';
import { arms } from '../pose-parts';
import { alternating, thereAndBack } from './loop';
import { aroundBall, fromSide, onBelly, onThighs } from './rests';

const wide = arms({ lift: 52, swing: 12, elbow: 54, elbowTurn: 75 });

/** The hands hold a ball that grows and shrinks; `body` is how much the trunk takes part. */
export function growBall(body = 0): Motion {
  const small = { ...aroundBall, torsoShift: 3 * body, headNod: 10 * body };
  const large = { ...wide, torsoShift: -2.5 * body, headNod: -4 * body };
  return thereAndBack(6000, small, large);
}

/** Hands open to the sides and come together on the belly. */
export const gather: Motion = thereAndBack(7000, wide, onBelly, [0.4, 0.7]);

const R = (lift: number, swing: number, elbow: number, turn: number, hand = 0) => ({
  armLiftR: lift,
  armSwingR: swing,
  elbowR: elbow,
  elbowTurnR: turn,
  handBendR: hand,
});

/** A hand passes before the face and out, and the eyes go along. */
export const cloudHand: Motion = alternating(6000, {
  0: onThighs,
  0.26: { onThighL: 1, ...R(8, 62, 82, 142) },
  0.46: { onThighL: 1, ...R(4, 112, 67, 136), headTurn: 4 },
  0.68: { onThighL: 1, ...R(58, 92, 58, 96), headTurn: 34, torsoTurn: 10 },
  0.86: { onThighL: 1, ...R(34, 12, 46, 74), headTurn: 18, torsoTurn: 5 },
});

const L = (lift: number, swing: number, elbow: number, turn: number) => ({
  armLiftL: lift,
  armSwingL: swing,
  elbowL: elbow,
  elbowTurnL: turn,
});

/** One hand rises while the other sinks, and the trunk turns after the upper one. */
export const cloudHands: Motion = alternating(4600, {
  0: { ...L(58, 60, 66, 68), ...R(6, 24, 60, 144), torsoTurn: -20, headTurn: -14 },
  0.5: { ...L(30, 14, 56, 100), ...R(16, 74, 92, 134), torsoTurn: 0, headTurn: 0 },
});

const low = { ...arms({ lift: 7, swing: 20, elbow: 36, elbowTurn: 118, hand: -10 }), headNod: 4 };
const atChest = {
  ...arms({ lift: 1, swing: 62, elbow: 34, elbowTurn: 100, hand: -18 }),
  headNod: -2,
  torsoShift: -1,
};

/** The hands rise to the chest with the breath, and sink; `top` is when they arrive. */
export const raiseHands = (loopMs: number, top: number, stay = 0.06): Motion =>
  fromSide(thereAndBack(loopMs, low, atChest, [top, top + stay]));

/** The weight goes forward to the feet and back to the seat. */
export const rock: Motion = fromSide(
  thereAndBack(
    5600,
    { ...arms({ lift: 9, swing: 16, elbow: 36, elbowTurn: 124 }), torsoLean: -7 },
    { ...arms({ lift: 21, swing: -4, elbow: 66, elbowTurn: 128 }), torsoLean: 19, headNod: -4 },
    [0.46, 0.5],
  ),
);

export const rockWithHands: Motion = fromSide(
  thereAndBack(
    6000,
    { ...low, torsoLean: -7, headNod: 0 },
    { ...atChest, torsoLean: 17, torsoShift: 0 },
    [0.46, 0.5],
  ),
);
