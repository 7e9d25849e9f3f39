import type { Motion } from '../motion';
import type { Pose } from '../pose';
import { arms } from '../pose-parts';

/** Where the arms are while something else moves. */

export const onThighs: Partial<Pose> = { onThighL: 1, onThighR: 1 };
export const bySeat = arms({ lift: 10, swing: -4, elbow: 12, elbowTurn: 120 });
export const onBelly = arms({
  lift: 24,
  swing: -6,
  elbow: 123,
  elbowTurn: 116,
  hand: -55,
  handTurn: 75,
});
export const bentAtSides = arms({ lift: 7, swing: 11, elbow: 105, elbowTurn: 96, handTurn: 60 });
export const onShoulders = arms({ lift: 66, swing: -3, elbow: 147, elbowTurn: 78 });
export const onBellyAndChest: Partial<Pose> = {
  ...onBelly,
  armLiftR: 21,
  armSwingR: 32,
  elbowR: 142,
  elbowTurnR: 126,
};
export const aroundBall = arms({
  lift: 23,
  swing: 41,
  elbow: 94,
  elbowTurn: 117,
  hand: -15,
  handTurn: 60,
});

/** The fingers of a hand that lies on its back come up a little. */
export const palmsUp = arms({ handTurn: 170, grip: 0.4 });

/** Arms that are lifted to the sides show their palms; a hand on its thigh lies flat. */
export const thumbsUp = (motion: Motion): Motion => ({
  ...motion,
  frames: motion.frames.map(({ at, pose }) => ({
    at,
    pose: {
      ...pose,
      handTurnL: pose.onThighL ? 0 : 65,
      handTurnR: pose.onThighR ? 0 : 65,
    },
  })),
});

/** The same motion with a part of the body somewhere else all the time. */
export const keeping = (rest: Partial<Pose>, motion: Motion): Motion => ({
  ...motion,
  frames: motion.frames.map(({ at, pose }) => ({ at, pose: { ...pose, ...rest } })),
});

export const fromSide = (motion: Motion): Motion => ({ ...motion, view: 'side' });
