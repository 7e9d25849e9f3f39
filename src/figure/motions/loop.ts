import type { Motion } from '../motion';
import type { Pose } from '../pose';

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
