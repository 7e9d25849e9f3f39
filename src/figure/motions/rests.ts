import type { Motion } from '../motion';
import type { Pose } from '../pose';
import { arms } from '../pose-parts';

/** Where the arms are while something else moves. */

export const onThighs: Partial<Pose> = { onThighL: 1, onThighR: 1 };
export const bySeat = arms({ lift: 10, swing: -4, elbow: 12, elbowTurn: 120 });
export const onBelly = arms({ lift: 14, swing: 4, elbow: 74, elbowTurn: 137 });
export const bentAtSides = arms({ lift: 16, swing: -4, elbow: 92, elbowTurn: 118 });
export const onShoulders = arms({ lift: 66, swing: -3, elbow: 147, elbowTurn: 78 });
export const onBellyAndChest: Partial<Pose> = {
  ...onBelly,
  armLiftR: 18,
  armSwingR: 8,
  elbowR: 118,
  elbowTurnR: 126,
};
export const aroundBall = arms({ lift: 17, swing: 32, elbow: 71, elbowTurn: 138 });

/** The same motion with a part of the body somewhere else all the time. */
export const keeping = (rest: Partial<Pose>, motion: Motion): Motion => ({
  ...motion,
  frames: motion.frames.map(({ at, pose }) => ({ at, pose: { ...pose, ...rest } })),
});

export const fromSide = (motion: Motion): Motion => ({ ...motion, view: 'side' });
