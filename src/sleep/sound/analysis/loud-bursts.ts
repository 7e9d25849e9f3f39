import type { SoundFrame } from '../night-audio';

const SURROUNDINGS_MS = 10_000;
const QUIET_SHARE = 0.1;
/** A longer silence of the microphone hides how a sound began or ended. */
const LONGEST_GAP_MS = 500;

/** Readings in a row that stand out from the quiet around them. */
export type Burst = {
  startT: number;
  endT: number;
  peakDb: number;
  startIndex: number;
  endIndex: number;
  /** Its beginning and its end were both heard. */
  complete: boolean;
};

/** Where a value belongs in a sorted list. */
function placeOf(value: number, sorted: readonly number[]): number {
  let low = 0;
  let high = sorted.length;
  while (low < high) {
    const middle = (low + high) >> 1;
    if ((sorted[middle] ?? value) < value) low = middle + 1;
    else high = middle;
  }
  return low;
}

/** How quiet it was in the ten seconds up to each reading. One sorted list moves along with them. */
function quietBefore(frames: readonly SoundFrame[]): number[] {
  const sorted: number[] = [];
  let entering = 0;
  let leaving = 0;
  return frames.map(({ t }) => {
    for (let next = frames[entering]; next && next.t <= t; next = frames[++entering]) {
      sorted.splice(placeOf(next.db, sorted), 0, next.db);
    }
    for (let old = frames[leaving]; old && old.t < t - SURROUNDINGS_MS; old = frames[++leaving]) {
      sorted.splice(placeOf(old.db, sorted), 1);
    }
    return sorted[Math.floor(QUIET_SHARE * sorted.length)] ?? 0;
  });
}

/** The louder of the quiet before and after, so that a lasting noise is one burst where it begins. */
function floorsOf(frames: readonly SoundFrame[]): number[] {
  const backwards = frames.map(({ t, db }) => ({ t: -t, db })).reverse();
  const quietAfter = quietBefore(backwards).reverse();
  return quietBefore(frames).map((before, index) => Math.max(before, quietAfter[index] ?? before));
}

/** Of readings in the order of their times, so many dB louder than the quiet around them. */
export function loudBursts(frames: readonly SoundFrame[], louderDb: number): Burst[] {
  const floors = floorsOf(frames);
  const bursts: Burst[] = [];
  let open: Burst | null = null;
  let previousT = Number.NEGATIVE_INFINITY;
  for (const [index, { t, db }] of frames.entries()) {
    const hasGap = t - previousT > LONGEST_GAP_MS;
    previousT = t;
    if (open && hasGap) {
      open.complete = false;
      open = null;
    }
    if (db < (floors[index] ?? 0) + louderDb) {
      open = null;
    } else if (open) {
      open.endT = t;
      open.endIndex = index;
      open.peakDb = Math.max(open.peakDb, db);
    } else {
      open = {
        startT: t,
        endT: t,
        peakDb: db,
        startIndex: index,
        endIndex: index,
        complete: !hasGap,
      };
      bursts.push(open);
    }
  }
  if (open) open.complete = false;
  return bursts;
}
