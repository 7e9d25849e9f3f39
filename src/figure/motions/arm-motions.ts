import type { Motion } from '../motion';
import { arms } from '../pose-parts';
import { alternating, circle, loop, onBothSides, thereAndBack } from './loop';
import { fromSide, onThighs } from './rests';

/** `s` is how far a movement goes, 1 being all the way. */

const beforeChest = arms({ lift: 10, swing: -7, elbow: 123, elbowTurn: 106, hand: 25 });

export function press(s = 1): Motion {
  const pushed = arms({ lift: 2, swing: 50 + 34 * s, elbow: 58 - 50 * s, elbowTurn: 95, hand: 72 });
  return fromSide(thereAndBack(4400, beforeChest, pushed));
}

/** The palms face each other. */
const reaching = arms({ lift: 3, swing: 74, elbow: 10, elbowTurn: 100, handTurn: 70 });

/** `s` below 1 is a short pull, as to try whether something holds. */
export function row(s = 1): Motion {
  const pulled = {
    ...arms({
      lift: 12,
      swing: 74 - 112 * s,
      elbow: 10 + 99 * s,
      elbowTurn: 97,
      handTurn: 70,
    }),
    torsoLean: -2 * s,
  };
  return fromSide(thereAndBack(4400, reaching, pulled));
}

/**
 * The palms come to the shoulders. A band under the thighs ends above them: who holds it begins
 * with bent elbows.
 */
export function curl({ elbow = 12, grip = 0 } = {}): Motion {
  const folded = arms({ lift: 8, swing: 0, elbow: 138, elbowTurn: 93, handTurn: 130, grip });
  const straight = arms({ lift: 5, swing: 3, elbow, elbowTurn: 95, handTurn: 130 });
  return fromSide(thereAndBack(4000, straight, folded));
}

/** Up, back and down again, with the hands lying on the thighs. */
export function rollShoulders(s = 1): Motion {
  return fromSide(
    circle(4800, (up, back) => ({
      ...onThighs,
      shoulderRise: (1 + 2 * up) * s,
      shoulderBack: 2.6 * back * s,
      torsoLean: -2 * back * s,
    })),
  );
}

/** One arm after the other, and the eyes go along. */
export const wingAfterWing: Motion = alternating(4600, {
  0: onThighs,
  0.4: { onThighR: 1, armLiftL: 82, elbowL: 12, headTurn: -34 },
  0.7: { onThighR: 1, armLiftL: 36, headTurn: -16 },
});

const holding = arms({ lift: 14, swing: 28, elbow: 97, elbowTurn: 112 });
const drawn = { lift: 74, swing: 20, elbow: 22, elbowTurn: 95 };

/** A band between the hands, drawn to the ribs: the farther back the elbows, the longer it gets. */
export const rowBand: Motion = {
  ...fromSide(
    thereAndBack(
      4400,
      arms({ lift: 18, swing: 58, elbow: 56, elbowTurn: 104, handTurn: 60 }),
      arms({ lift: 20, swing: -33, elbow: 130, elbowTurn: 82, handTurn: 60 }),
    ),
  ),
  band: 'between hands',
};

/** A band between the hands, drawn apart in front of the chest. */
export function pullApart(s = 1): Motion {
  const apart = arms({ ...drawn, lift: 22 + 52 * s, elbow: 84 - 62 * s });
  return { ...thereAndBack(4400, holding, apart), band: 'between hands' };
}

export function pullOneArm(): Motion {
  const { lift, swing, elbow, elbowTurn } = drawn;
  const apart = {
    ...holding,
    armLiftL: lift,
    armSwingL: swing,
    elbowL: elbow,
    elbowTurnL: elbowTurn,
  };
  return { ...onBothSides(thereAndBack(4400, holding, apart)), band: 'between hands' };
}

/** The eyes follow the band from end to end. */
export const checkBand: Motion = {
  ...loop(6000, {
    0: { ...holding, headNod: 16, headTurn: -22 },
    0.5: { ...holding, ...arms({ lift: 24, elbow: 80 }), headNod: 16, headTurn: 22 },
  }),
  band: 'between hands',
};

/** The shoulders are drawn up, and sink. */
export const shrug: Motion = thereAndBack(
  5600,
  { ...onThighs, shoulderRise: -0.6 },
  { ...onThighs, shoulderRise: 2.6 },
);

const raised = { armLiftL: 4, armSwingL: 136, elbowL: 8, elbowTurnL: 100, headNod: -6 };

/** One hand forward and up, the other on its thigh. */
export const reachUp: Motion = fromSide(
  alternating(5000, {
    0: onThighs,
    0.24: { onThighR: 1, armLiftL: 2, armSwingL: 68, elbowL: 22, elbowTurnL: 100 },
    0.48: { onThighR: 1, ...raised },
    0.6: { onThighR: 1, ...raised },
  }),
);

export const pressOneArm: Motion = fromSide(
  onBothSides(
    thereAndBack(4200, beforeChest, {
      ...beforeChest,
      armLiftL: 2,
      armSwingL: 84,
      elbowL: 8,
      elbowTurnL: 95,
      handBendL: 72,
    }),
  ),
);
