import type { Motion } from '../motion';
import { mirrorPose, NEUTRAL_POSE, type Pose } from '../pose';

/** Poses by their moment as a fraction of the cycle. */
type Moments = Record<number, Partial<Pose>>;

function frames(moments: Moments) {
  // Fractions are no array indexes, so an object keeps them as written: 0 first, then the rest.
  return Object.entries(moments).map(([at, pose]) => ({ at: Number(at), pose }));
}

export const loop = (loopMs: number, moments: Moments): Motion => ({
  loopMs,
  frames: frames(moments),
});

/** Every second cycle is the mirror image. */
export const alternating = (loopMs: number, moments: Moments): Motion => ({
  loopMs,
  alternates: true,
  frames: frames(moments),
});

/** To another pose, a stay there, and back. Whoever sees no motion sees that other pose. */
export const thereAndBack = (
  loopMs: number,
  from: Partial<Pose>,
  to: Partial<Pose>,
  [arrived, leaving]: readonly [number, number] = [0.42, 0.56],
): Motion => ({ ...loop(loopMs, { 0: from, [arrived]: to, [leaving]: to }), stillFrame: 1 });

const STEPS = 8;

/** A circle: `poseAt` is told how far up and how far back it has come, each from -1 to 1. */
export const circle = (
  loopMs: number,
  poseAt: (up: number, back: number) => Partial<Pose>,
): Motion => {
  const frames = Array.from({ length: STEPS }, (_, step) => {
    const angle = (2 * Math.PI * step) / STEPS;
    return { at: step / STEPS, pose: poseAt(-Math.cos(angle), -Math.sin(angle)) };
  });
  return { loopMs, flows: true, frames };
};

/** From one side to the other without a stop in the middle. */
export const sideToSide = (loopMs: number, pose: Partial<Pose>): Motion => ({
  ...loop(loopMs, { 0: pose, 0.5: mirrorPose({ ...NEUTRAL_POSE, ...pose }) }),
  stillFrame: 0,
});

export const onBothSides = (motion: Motion): Motion => ({ ...motion, alternates: true });
