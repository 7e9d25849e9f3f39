import type { Motion } from '../motion';
import type { Pose } from '../pose';
import { arms } from '../pose-parts';
import { alternating, onBothSides, thereAndBack } from './loop';
import { bySeat, fromSide, onThighs } from './rests';

/** `s` is how far a movement goes, 1 being all the way. */

const oneLeg = (loopMs: number, rest: Partial<Pose>, moments: Record<number, Partial<Pose>>) =>
  fromSide(
    alternating(
      loopMs,
      Object.fromEntries(Object.entries(moments).map(([at, pose]) => [at, { ...rest, ...pose }])),
    ),
  );

export function raiseKnee(s = 1): Motion {
  const raised = { thighLiftL: 42 * s, toesL: -8, torsoLean: -2 * s };
  return fromSide(onBothSides(thereAndBack(3400, bySeat, { ...bySeat, ...raised })));
}

/** Steps without a stop, the arms going against the legs. */
export function march(s = 1, loopMs = 1500): Motion {
  const walking = arms({ lift: 12, swing: -4, elbow: 88, elbowTurn: 106 });
  return oneLeg(loopMs, walking, {
    0: {},
    0.5: { thighLiftL: 36 * s, toesL: -8, armSwingL: -20 * s, armSwingR: 16 * s },
  });
}

export function straightenKnee(s = 1): Motion {
  const straight = { kneeLiftL: 0.65 * s, thighLiftL: 4 * s, toesL: 8 };
  return fromSide(onBothSides(thereAndBack(4400, bySeat, { ...bySeat, ...straight }, [0.36, 0.6])));
}

const heelAhead = { thighLiftL: -26, kneeLiftL: 0.45 };

/** The leg lies long, its heel on the floor. */
export const restOnHeel: Motion = oneLeg(7000, onThighs, {
  0: {},
  0.2: { ...heelAhead, toesL: 12 },
  0.5: { ...heelAhead, toesL: 16, torsoLean: 8 },
  0.8: { ...heelAhead, toesL: 12 },
});

/** The same, with the toes drawn up again and again. */
export const drawToesUp: Motion = oneLeg(7000, onThighs, {
  0: {},
  0.16: { ...heelAhead, toesL: -22 },
  0.34: { ...heelAhead, toesL: 26 },
  0.5: { ...heelAhead, toesL: -16 },
  0.68: { ...heelAhead, toesL: 26 },
  0.84: { ...heelAhead, toesL: -10 },
});

const lifted = { thighLiftL: 8, kneeLiftL: 0.25 };

export const pumpAnkle: Motion = oneLeg(5600, bySeat, {
  0: {},
  0.18: { ...lifted, toesL: 32 },
  0.38: { ...lifted, toesL: -36 },
  0.58: { ...lifted, toesL: 32 },
  0.78: { ...lifted, toesL: -36 },
});

/** The foot draws two circles: up, out, down and in. */
export const circleAnkle: Motion = {
  ...oneLeg(8000, bySeat, {
    0: {},
    ...Object.fromEntries(
      Array.from({ length: 17 }, (_, step) => {
        const angle = (Math.PI * step) / 4;
        const foot = { toesL: 34 * Math.cos(angle), toesOutL: 29 * Math.sin(angle) };
        return [0.14 + 0.045 * step, { ...lifted, ...foot }];
      }),
    ),
  }),
  flows: true,
};

/** The toes press, the heel leaves the floor, and then the whole foot does. */
export const pushOff: Motion = oneLeg(4400, onThighs, {
  0: {},
  0.3: { thighLiftL: 8, toesL: -34 },
  0.5: { thighLiftL: 20, toesL: -26 },
  0.74: { thighLiftL: 7, toesL: -30 },
});

/** One foot is set down to its own side, and comes back. */
export function stepOut(s = 1): Motion {
  const out = { ...onThighs, thighOpenL: 30 * s };
  return alternating(4000, {
    0: onThighs,
    0.18: { ...onThighs, thighLiftL: 12, thighOpenL: 14 * s },
    0.36: out,
    0.6: out,
    0.8: { ...onThighs, thighLiftL: 12, thighOpenL: 14 * s },
  });
}

/** Only the upper half of the way. */
export const straightenShortly: Motion = oneLeg(3000, bySeat, {
  0: { kneeLiftL: 0.26, toesL: 8 },
  0.45: { kneeLiftL: 0.65, thighLiftL: 4, toesL: 8 },
});

const footInBand = {
  ...arms({ lift: 8, swing: 20, elbow: 62, elbowTurn: 105 }),
  kneeLiftL: 0.5,
  thighLiftL: 2,
};

/** The leg lies long in the band, and the toes press against it. */
export const pressToes: Motion = fromSide(
  thereAndBack(3600, { ...footInBand, toesL: 20 }, { ...footInBand, toesL: -34 }),
);

/** All for one side, before the other has its turn. */
export const oneSide = (motion: Motion): Motion => ({ ...motion, alternates: false });

const bothHeelsAhead = {
  ...onThighs,
  thighLiftL: -26,
  thighLiftR: -26,
  kneeLiftL: 0.45,
  kneeLiftR: 0.45,
  torsoLean: -4,
};

/** Both feet slide forward, and come back. */
export const slideLegs: Motion = fromSide(
  thereAndBack(6400, onThighs, bothHeelsAhead, [0.36, 0.6]),
);

/** The heels stay on the floor. */
export const liftToes: Motion = fromSide(
  thereAndBack(3000, onThighs, { ...onThighs, toesL: 32, toesR: 32 }),
);

/** Both legs open against a band, and close. */
export function openLegs(loopMs: number, stay: number): Motion {
  const open = { ...onThighs, thighOpenL: 24, thighOpenR: 24 };
  return thereAndBack(loopMs, onThighs, open, [0.3, 0.3 + stay]);
}
