import type { Acceleration } from '@/platform/accelerometer/types';

/** After a longer pause the phone may lie differently, so that the estimate starts anew. */
const LONGEST_PAUSE_MS = 5000;
/** Time constant of the low-pass filter that tells gravity from movement. */
const SMOOTHING_MS = 1000;

/** Measures movement against a running estimate of gravity, so that the phone may lie in any position. */
export class MotionPeakDetector {
  private gravity: (Acceleration & { t: number }) | null = null;

  /** The distance of the reading from the estimated gravity, in g. */
  add(t: number, { x, y, z }: Acceleration): number {
    if (![t, x, y, z].every(Number.isFinite)) return 0;
    const before = this.gravity;
    const pause = t - (before?.t ?? t);
    if (!before || pause < 0 || pause >= LONGEST_PAUSE_MS) {
      this.gravity = { t, x, y, z };
      return 0;
    }
    const weight = pause / (SMOOTHING_MS + pause);
    const gravity = {
      t,
      x: before.x + weight * (x - before.x),
      y: before.y + weight * (y - before.y),
      z: before.z + weight * (z - before.z),
    };
    this.gravity = gravity;
    return Math.hypot(x - gravity.x, y - gravity.y, z - gravity.z);
  }
}
