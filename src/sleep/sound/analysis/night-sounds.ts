import { median } from '@/sleep/median';
import type { NightSoundEvent, SoundFrame } from '../night-audio';
import { type Burst, loudBursts } from './loud-bursts';

export const QUIETEST_DB = -90;

/** What one snore sounds like. */
const SHORTEST_MS = 500;
const LONGEST_MS = 3000;
const LOUDER_DB = 12;
const SURROUNDINGS_MS = 1000;

/** How snores follow each other. */
const SHORTEST_PAUSE_MS = 1500;
const LONGEST_PAUSE_MS = 8000;
const RHYTHM_TOLERANCE = 0.35;
const REMEMBERED_SNORES = 6;
const LEAST_SNORES = 3;

/** The loudness just before a burst or just after it; null when nothing was heard there. */
function besideBurst(frames: readonly SoundFrame[], burst: Burst, step: 1 | -1): number | null {
  const [edge, edgeT] =
    step === 1 ? [burst.lastIndex, burst.endT] : [burst.firstIndex, burst.startT];
  const levels: number[] = [];
  for (let index = edge + step; ; index += step) {
    const frame = frames[index];
    if (!frame || Math.abs(frame.t - edgeT) > SURROUNDINGS_MS) return median(levels);
    levels.push(frame.db);
  }
}

function couldBeSnore(frames: readonly SoundFrame[], burst: Burst): boolean {
  const length = burst.endT - burst.startT;
  if (!burst.isWhole || length < SHORTEST_MS || length > LONGEST_MS) return false;
  const before = besideBurst(frames, burst, -1);
  const after = besideBurst(frames, burst, 1);
  if (before === null || after === null) return false;
  return burst.peakDb >= Math.max(before, after) + LOUDER_DB;
}

/** Breath is regular: the next snore comes after about as long as those before it. */
function keepsRhythm(run: readonly Burst[], burst: Burst): boolean {
  const last = run.at(-1);
  if (!last) return true;
  const pause = burst.startT - last.endT;
  if (pause < SHORTEST_PAUSE_MS || pause > LONGEST_PAUSE_MS) return false;
  const starts = run.slice(-REMEMBERED_SNORES).map(({ startT }) => startT);
  const usual = median(starts.slice(1).map((startT, index) => startT - (starts[index] ?? startT)));
  const interval = burst.startT - last.startT;
  return usual === null || Math.abs(interval - usual) <= RHYTHM_TOLERANCE * usual;
}

function toEvents(run: readonly Burst[], isSnoring: boolean): NightSoundEvent[] {
  const kind = isSnoring ? 'snore' : 'noise';
  const confidence = isSnoring ? Math.min(1, 0.5 + 0.08 * run.length) : 0.4;
  return run.map(({ startT, endT, peakDb }) => ({ kind, startT, endT, peakDb, confidence }));
}

export const isReading = ({ t, db }: SoundFrame) =>
  Number.isFinite(t) && db >= QUIETEST_DB && db <= 0;

/** The sounds that stand out, the earliest first: snores where several follow a rhythm. */
export function analyzeNightSounds(readings: readonly SoundFrame[]): NightSoundEvent[] {
  const frames = readings.filter(isReading).sort((a, b) => a.t - b.t);
  const events: NightSoundEvent[] = [];
  let run: Burst[] = [];
  const endRun = () => {
    events.push(...toEvents(run, run.length >= LEAST_SNORES));
    run = [];
  };
  for (const burst of loudBursts(frames)) {
    if (!couldBeSnore(frames, burst)) {
      endRun();
      events.push(...toEvents([burst], false));
      continue;
    }
    if (!keepsRhythm(run, burst)) endRun();
    run.push(burst);
  }
  endRun();
  return events;
}
