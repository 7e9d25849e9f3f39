import type { Acceleration } from '@/platform/accelerometer/types';

/** After such a silence nobody knows how the phone lies. */
const LONGEST_SILENCE_MS = 5000;
/** The pull of the earth is what lasts longer than about this. */
const SETTLING_MS = 1000;

/** How strongly somebody moved, however the phone lies: each reading against those before it, in g. */
export function peakDetector(): (t: number, reading: Acceleration) => number {
  let pull: (Acceleration & { t: number }) | null = null;

  return (t, { x, y, z }) => {
    if (![t, x, y, z].every(Number.isFinite)) return 0;
    const silence = t - (pull?.t ?? t);
    if (!pull || silence < 0 || silence >= LONGEST_SILENCE_MS) {
      pull = { t, x, y, z };
      return 0;
    }
    const share = silence / (SETTLING_MS + silence);
    pull = {
      t,
      x: pull.x + share * (x - pull.x),
      y: pull.y + share * (y - pull.y),
      z: pull.z + share * (z - pull.z),
    };
    return Math.hypot(x - pull.x, y - pull.y, z - pull.z);
  };
}
