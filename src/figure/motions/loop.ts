import type { Motion } from '../motion';
import type { Pose } from '../pose';

/** Poses by their time as a fraction of the cycle. */
type Moments = Record<number, Partial<Pose>>;

function frames(moments: Moments) {
  // JavaScript lists integer keys first and all others as written: 0, then the fractions in order.
  return Object.entries(moments).map(([at, pose]) => ({ at: Number(at), pose }));
}

export const loop = (loopMs: number, moments: Moments): Motion => ({
  loopMs,
  frames: frames(moments),
});

/** A loop that mirrors every second cycle. */
export const alternating = (loopMs: number, moments: Moments): Motion => ({
  loopMs,
  alternates: true,
  frames: frames(moments),
});
