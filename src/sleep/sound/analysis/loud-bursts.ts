import type { SoundFrame } from '../night-audio';

const FLOOR_WINDOW_MS = 10_000;
const FLOOR_PERCENTILE = 0.1;
/** After a longer gap between readings, the start or end of a sound is unknown. */
const LONGEST_GAP_MS = 500;

/** Consecutive readings well above the local noise floor. */
export type Burst = {
  startT: number;
  endT: number;
  peakDb: number;
  startIndex: number;
  endIndex: number;
  /** No gap in the readings hides its start or end. */
  complete: boolean;
};

/** Binary search for the first index whose value is not smaller. */
function insertionIndex(value: number, sorted: readonly number[]): number {
  let low = 0;
  let high = sorted.length;
  while (low < high) {
    const middle = (low + high) >> 1;
    if ((sorted[middle] ?? value) < value) low = middle + 1;
    else high = middle;
  }
  return low;
}

/** The 10th percentile of the ten seconds up to each reading, from one sorted sliding window. */
function floorsBefore(frames: readonly SoundFrame[]): number[] {
  const sorted: number[] = [];
  let entering = 0;
  let leaving = 0;
  return frames.map(({ t }) => {
    for (let next = frames[entering]; next && next.t <= t; next = frames[++entering]) {
      sorted.splice(insertionIndex(next.db, sorted), 0, next.db);
    }
    for (let old = frames[leaving]; old && old.t < t - FLOOR_WINDOW_MS; old = frames[++leaving]) {
      sorted.splice(insertionIndex(old.db, sorted), 1);
    }
    return sorted[Math.floor(FLOOR_PERCENTILE * sorted.length)] ?? 0;
  });
}

/** The local noise floor: the higher one of the seconds before and after each reading. */
function noiseFloors(frames: readonly SoundFrame[]): number[] {
  const backwards = frames.map(({ t, db }) => ({ t: -t, db })).reverse();
  const floorsAfter = floorsBefore(backwards).reverse();
  return floorsBefore(frames).map((before, index) =>
    Math.max(before, floorsAfter[index] ?? before),
  );
}

/** Expects sorted readings. A burst is at least `thresholdDb` above the noise floor. */
export function loudBursts(frames: readonly SoundFrame[], thresholdDb: number): Burst[] {
  const floors = noiseFloors(frames);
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
    if (db < (floors[index] ?? 0) + thresholdDb) {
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
