import { median } from '@/sleep/median';
import type { NightSoundEvent, SoundFrame } from '../night-audio';
import { type Burst, loudBursts } from './loud-bursts';

/** The lowest loudness that a reading can have. */
export const DB_FLOOR = -90;

export const DEFAULT_SOUND_OPTIONS = {
  thresholdOverFloorDb: 12,
  minSnoreMs: 500,
  maxSnoreMs: 3000,
  /** The pause between two snores of a run. */
  minGapMs: 1500,
  maxGapMs: 8000,
  /** Shorter runs count as noises. */
  minRun: 3,
};

type SoundOptions = typeof DEFAULT_SOUND_OPTIONS;

const SURROUNDINGS_MS = 1000;
const RHYTHM_TOLERANCE = 0.35;
const REMEMBERED_SNORES = 6;

/** The median loudness in the second before or after a burst; null without readings. */
function besideBurst(frames: readonly SoundFrame[], burst: Burst, step: 1 | -1): number | null {
  const [edge, edgeT] =
    step === 1 ? [burst.endIndex, burst.endT] : [burst.startIndex, burst.startT];
  const levels: number[] = [];
  for (let index = edge + step; ; index += step) {
    const frame = frames[index];
    if (!frame || Math.abs(frame.t - edgeT) > SURROUNDINGS_MS) return median(levels);
    levels.push(frame.db);
  }
}

function couldBeSnore(
  frames: readonly SoundFrame[],
  burst: Burst,
  { minSnoreMs, maxSnoreMs, thresholdOverFloorDb }: SoundOptions,
): boolean {
  const length = burst.endT - burst.startT;
  if (!burst.complete || length < minSnoreMs || length > maxSnoreMs) return false;
  const before = besideBurst(frames, burst, -1);
  const after = besideBurst(frames, burst, 1);
  if (before === null || after === null) return false;
  return burst.peakDb >= Math.max(before, after) + thresholdOverFloorDb;
}

/** Whether the burst continues the run: breathing is regular, so that snores come at similar intervals. */
function keepsRhythm(
  run: readonly Burst[],
  burst: Burst,
  { minGapMs, maxGapMs }: SoundOptions,
): boolean {
  const last = run.at(-1);
  if (!last) return true;
  const pause = burst.startT - last.endT;
  if (pause < minGapMs || pause > maxGapMs) return false;
  const starts = run.slice(-REMEMBERED_SNORES).map(({ startT }) => startT);
  const typicalInterval = median(
    starts.slice(1).map((startT, index) => startT - (starts[index] ?? startT)),
  );
  const interval = burst.startT - last.startT;
  if (typicalInterval === null) return true;
  return Math.abs(interval - typicalInterval) <= RHYTHM_TOLERANCE * typicalInterval;
}

function toEvents(run: readonly Burst[], isSnoring: boolean): NightSoundEvent[] {
  const kind = isSnoring ? 'snore' : 'noise';
  const confidence = isSnoring ? Math.min(1, 0.5 + 0.08 * run.length) : 0.4;
  return run.map(({ startT, endT, peakDb }) => ({ kind, startT, endT, peakDb, confidence }));
}

export const isReading = ({ t, db }: SoundFrame) => Number.isFinite(t) && db >= DB_FLOOR && db <= 0;

/** Finds sounds that stand out from the background, sorted by time. Regular runs of them are snores. */
export function analyzeNightSounds(
  readings: readonly SoundFrame[],
  overrides: Partial<SoundOptions> = {},
): NightSoundEvent[] {
  const options = { ...DEFAULT_SOUND_OPTIONS, ...overrides };
  const frames = readings.filter(isReading).sort((a, b) => a.t - b.t);
  const events: NightSoundEvent[] = [];
  let run: Burst[] = [];
  const endRun = () => {
    events.push(...toEvents(run, run.length >= options.minRun));
    run = [];
  };
  for (const burst of loudBursts(frames, options.thresholdOverFloorDb)) {
    if (!couldBeSnore(frames, burst, options)) {
      endRun();
      events.push(...toEvents([burst], false));
      continue;
    }
    if (!keepsRhythm(run, burst, options)) endRun();
    run.push(burst);
  }
  endRun();
  return events;
}
