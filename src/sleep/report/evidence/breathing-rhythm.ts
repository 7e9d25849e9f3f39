/*
 * Picks the sound windows that can stand for calm breathing and reduces them to one typical
 * rhythm. `steadyBreathing` filters, sorts and separates the windows, and `acousticRhythm` relies
 * on that result, since it counts each window as one minute.
 */
import { contains, type Interval, lengthOf } from '@/sleep/intervals';
import { EPOCH_MS } from '@/sleep/measure/activity-epochs';
import { coveredMinutes, type MeasuredMinute } from '@/sleep/measure/observed-motion';
import { median } from '@/sleep/median';
import type { AcousticRhythmWindow } from '@/sleep/sound/night-audio';
import { roundTo } from '@/store/rounding';

const MIN_CONFIDENCE = 0.75;
const MIN_CYCLES_PER_MINUTE = 6;
const MAX_CYCLES_PER_MINUTE = 30;
const MIN_WINDOWS = 3;

/** The windows without movement and with a plausible breathing rate, sorted and without overlaps. */
export function steadyBreathing(
  windows: readonly AcousticRhythmWindow[],
  minutes: ReadonlyMap<number, MeasuredMinute>,
  span: Interval,
): AcousticRhythmWindow[] {
  // A minute without motion data yields undefined, not false, so it disqualifies the window just
  // as movement does.
  const isSteady = (window: AcousticRhythmWindow) =>
    contains(span, window) &&
    lengthOf(window) === EPOCH_MS &&
    window.cyclesPerMinute >= MIN_CYCLES_PER_MINUTE &&
    window.cyclesPerMinute <= MAX_CYCLES_PER_MINUTE &&
    window.confidence >= MIN_CONFIDENCE &&
    window.confidence <= 1 &&
    coveredMinutes(window).every((minute) => minutes.get(minute)?.moved === false);
  // Of steady windows with the same start, the last one given stays.
  const byStart = new Map(windows.filter(isSteady).map((window) => [window.startT, window]));
  // Compares with the previous sorted window even if that one is dropped: starts at 0, 30, 60 and
  // 120 s leave 0 and 120.
  return [...byStart.values()]
    .sort((a, b) => a.startT - b.startT)
    .filter(({ startT }, index, sorted) => startT >= (sorted[index - 1]?.endT ?? startT));
}

/** The median rhythm of steady breathing sounds. It is not a measured breathing rate. */
export function acousticRhythm(steady: readonly AcousticRhythmWindow[]) {
  const usual = median(steady.map(({ cyclesPerMinute }) => cyclesPerMinute));
  if (usual === null || steady.length < MIN_WINDOWS) return null;
  return { cyclesPerMinute: roundTo(usual, 1), supportedMinutes: steady.length };
}
