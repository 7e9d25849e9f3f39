/*
 * Judges whether a night's epochs cover it densely enough, and hold enough motion, to show an
 * estimate. The epochs inside the window are grouped into minutes, and span, coverage and motion
 * counts are derived from those. The tests then run in a fixed order, and the first that fails
 * becomes the reason. Without a valid window the measured minutes set the range themselves, so
 * time missing before or after them goes unnoticed.
 */
import { MINUTE_MS } from '@/platform/time-units';
import type { ActivityEpoch } from './activity-epochs';
import { measuredMinutes, minuteOf, SUSTAINED_MOTION } from './observed-motion';

/** From bedtime to the end of the night, in ms. */
export type NightWindow = { startAt: number; endAt: number };

export type SleepMeasurement = {
  usable: boolean;
  /** The first test that the measurement failed. */
  reason: 'too-short' | 'gaps' | 'no-motion' | 'insufficient-motion' | null;
  measuredMinutes: number;
  spanMinutes: number;
  coveragePercent: number;
  motionMinutes: number;
  sustainedMotionMinutes: number;
};

const MIN_NIGHT_MINUTES = 60;
const MIN_COVERAGE_PERCENT = 80;
const GAP_TOO_LONG_MINUTES = 15;
const MIN_MOTION_MINUTES = 3;

export function isNightWindow(window: NightWindow | undefined): window is NightWindow {
  if (!window) return false;
  const { startAt, endAt } = window;
  return Number.isFinite(startAt) && Number.isFinite(endAt) && endAt > startAt;
}

const isIn = (t: number, night: NightWindow | null) =>
  Number.isFinite(t) && (!night || (t >= night.startAt && t < night.endAt));

/** The range of minutes that should be measured; `end` is excluded. */
function expectedMinutes(measured: readonly number[], night: NightWindow | null) {
  if (night) return { first: minuteOf(night.startAt), end: Math.ceil(night.endAt / MINUTE_MS) };
  const first = measured[0] ?? 0;
  // With nothing measured, first and end are both 0, so the span is 0 and the night is too short.
  return { first, end: (measured.at(-1) ?? first - 1) + 1 };
}

/**
 * Needs ascending minutes. Starting at first - 1 and closing with end makes missing minutes at
 * both edges count. Measured 100, 101 and 117 with end 118 give 117 - 101 - 1 = 15, which already
 * reaches the limit.
 */
function longestGap(measured: readonly number[], { first, end }: { first: number; end: number }) {
  let previous = first - 1;
  let longest = 0;
  for (const minute of [...measured, end]) {
    longest = Math.max(longest, minute - previous - 1);
    previous = minute;
  }
  return longest;
}

/** The quality gate: whether a night was measured well enough to show an estimate. */
export function assessSleepMeasurement(
  epochs: readonly ActivityEpoch[],
  window?: NightWindow,
): SleepMeasurement {
  const night = isNightWindow(window) ? window : null;
  const minutes = measuredMinutes(
    epochs.filter(({ t, activity }) => Number.isFinite(activity) && isIn(t, night)),
  );
  const measured = [...minutes.keys()];
  const expected = expectedMinutes(measured, night);
  const spanMinutes = night
    ? Math.ceil((night.endAt - night.startAt) / MINUTE_MS)
    : expected.end - expected.first;
  const coverage = spanMinutes > 0 ? (measured.length / spanMinutes) * 100 : 0;
  // Rounding comes before the test: 382 of 480 minutes is 79.6 percent and passes as 80. The cap
  // is needed because a window that starts and ends within a minute can touch one more minute than
  // its span.
  const coveragePercent = Math.min(100, Math.round(coverage));
  const observed = [...minutes.values()];
  const motionMinutes = observed.filter(({ moved }) => moved).length;
  const sustained = observed.filter(({ activity }) => activity >= SUSTAINED_MOTION).length;

  const reasonNotToUse = () => {
    if (spanMinutes < MIN_NIGHT_MINUTES) return 'too-short';
    if (coveragePercent < MIN_COVERAGE_PERCENT) return 'gaps';
    if (longestGap(measured, expected) >= GAP_TOO_LONG_MINUTES) return 'gaps';
    // One or two minutes with motion still count as none.
    if (motionMinutes < MIN_MOTION_MINUTES) return 'no-motion';
    return sustained < MIN_MOTION_MINUTES ? 'insufficient-motion' : null;
  };
  const reason = reasonNotToUse();
  return {
    usable: reason === null,
    reason,
    measuredMinutes: measured.length,
    spanMinutes,
    coveragePercent,
    motionMinutes,
    sustainedMotionMinutes: sustained,
  };
}
