/*
 * Finds breathing as a repetition in the loudness of a recording. The readings are split into
 * minutes; `amplitudes` reduces a minute to half-second means or rejects it, and `rhythmOf` looks
 * for the shift at which these means best match themselves. A minute counts only if both of its
 * halves show the same shift as the whole, which leaves out a rhythm that changes or stops midway.
 * Readings have to be in order of time.
 */
import { EPOCH_MS } from '@/sleep/measure/activity-epochs';
import type { AcousticRhythmWindow, SoundFrame } from '../night-audio';
import { DB_FLOOR, isReading } from './night-sounds';

const BIN_MS = 500;
const BINS = EPOCH_MS / BIN_MS;
/**
 * At one reading per 100 ms a bin holds five, so two of them may be missing.
 */
const MIN_READINGS_PER_BIN = 3;
const LONGEST_GAP_MS = 300;
const MIN_RANGE_DB = 6;
/** The interval between readings. */
const READING_MS = 100;

/** Breaths of two to ten seconds, in bins. */
const MIN_LAG = 4;
const MAX_LAG = 20;
const MIN_CORRELATION = 0.75;
/**
 * How far a peak must rise above the correlations two bins to either side, so that a broad, flat
 * top does not count.
 */
const MIN_PROMINENCE = 0.12;
/** Multiples of a breath correlate as well as the breath: the shortest lag this close to the best wins. */
const BEST_MARGIN = 0.04;

type Rhythm = { lag: number; correlation: number };

/** The mean amplitude of each bin; null if the readings have gaps or hardly vary. */
function amplitudes(frames: readonly SoundFrame[], startT: number): number[] | null {
  const sums = new Array<number>(BINS).fill(0);
  const counts = new Array<number>(BINS).fill(0);
  let quietest = 0;
  let loudest = DB_FLOOR;
  // Comparisons with NaN are false, so the first reading passes both checks of the time.
  let previousT = Number.NaN;
  for (const frame of frames) {
    const { t, db } = frame;
    if (!isReading(frame) || t <= previousT || t - previousT > LONGEST_GAP_MS) return null;
    previousT = t;
    quietest = Math.min(quietest, db);
    loudest = Math.max(loudest, db);
    const bin = Math.floor((t - startT) / BIN_MS);
    // Averages amplitudes, not decibels: -20 dB becomes 0.1 and -40 dB becomes 0.01, so the loud
    // readings dominate the mean.
    sums[bin] = (sums[bin] ?? 0) + 10 ** (db / 20);
    counts[bin] = (counts[bin] ?? 0) + 1;
  }
  if (loudest - quietest < MIN_RANGE_DB) return null;
  if (counts.some((count) => count < MIN_READINGS_PER_BIN)) return null;
  return sums.map((sum, bin) => sum / (counts[bin] ?? 1));
}

const mean = (values: readonly number[]) =>
  values.reduce((sum, value) => sum + value, 0) / values.length;

/** Pearson correlation of a series with itself, shifted by `lag` bins. */
function correlationAtLag(lag: number, values: readonly number[]): number {
  const later = values.slice(lag);
  const earlier = values.slice(0, -lag);
  const laterMean = mean(later);
  const earlierMean = mean(earlier);
  let together = 0;
  let laterSpread = 0;
  let earlierSpread = 0;
  for (const [index, value] of later.entries()) {
    const a = value - laterMean;
    const b = (earlier[index] ?? 0) - earlierMean;
    together += a * b;
    laterSpread += a * a;
    earlierSpread += b * b;
  }
  const spread = Math.sqrt(laterSpread * earlierSpread);
  // A constant series has no spread; 0 avoids a division by zero and can never be a peak.
  return spread > 0 ? together / spread : 0;
}

function rhythmOf(values: readonly number[]): Rhythm | null {
  // Lags 3 and 21 are not candidates themselves. They are computed because the peaks at 4 and 20
  // are compared with their neighbours.
  const correlation = Array.from({ length: MAX_LAG + 2 }, (_, lag) =>
    lag < MIN_LAG - 1 ? 0 : correlationAtLag(lag, values),
  );
  const at = (lag: number) => correlation[lag] ?? 0;
  const peaks: Rhythm[] = [];
  for (let lag = MIN_LAG; lag <= MAX_LAG; lag += 1) {
    const isPeak =
      at(lag) >= MIN_CORRELATION &&
      at(lag) > at(lag - 1) &&
      at(lag) > at(lag + 1) &&
      at(lag) - Math.max(at(lag - 2), at(lag + 2)) >= MIN_PROMINENCE;
    if (isPeak) peaks.push({ lag, correlation: at(lag) });
  }
  // Breaths of four seconds peak at lag 8 and again at 16 with nearly the same correlation; the
  // first within the margin, 8, wins. Without peaks this is -Infinity and the result is null.
  const best = Math.max(...peaks.map((peak) => peak.correlation));
  return peaks.find((peak) => peak.correlation >= best - BEST_MARGIN) ?? null;
}

/** Finds the minutes with a steady breathing rhythm, counted from the first reading. */
export function analyzeAcousticRhythm(frames: readonly SoundFrame[]): AcousticRhythmWindow[] {
  const windows: AcousticRhythmWindow[] = [];
  const lastT = frames.at(-1)?.t ?? Number.NEGATIVE_INFINITY;
  let first = 0;
  // The last reading of a minute comes one interval before its end: 59,900 + 100 reaches 60,000,
  // so a full minute counts and one without its last reading does not.
  for (
    let startT = frames[0]?.t ?? 0;
    startT + EPOCH_MS <= lastT + READING_MS;
    startT += EPOCH_MS
  ) {
    const endT = startT + EPOCH_MS;
    let end = first;
    while ((frames[end]?.t ?? endT) < endT) end += 1;
    const values = amplitudes(frames.slice(first, end), startT);
    // Moves on before the checks below, so that a rejected minute does not leave its readings to
    // the next one.
    first = end;
    if (!values) continue;
    const halves = [values.slice(0, BINS / 2), values.slice(BINS / 2)];
    const [whole, ...confirmed] = [values, ...halves].map(rhythmOf);
    if (!whole || !confirmed.every((half) => half?.lag === whole.lag)) continue;
    const confidence = Math.min(
      whole.correlation,
      ...confirmed.map((half) => half?.correlation ?? 0),
    );
    // Lag 8 lasts 4000 ms, which gives 15 cycles per minute.
    const cyclesPerMinute = EPOCH_MS / (whole.lag * BIN_MS);
    windows.push({ startT, endT, cyclesPerMinute, confidence });
  }
  return windows;
}
