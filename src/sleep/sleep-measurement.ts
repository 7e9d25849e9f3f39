import { type ActivityEpoch, EPOCH_MS } from './activity-epochs';

/** From bedtime to the end of the night, in ms. */
export type NightWindow = { startAt: number; endAt: number };

export type SleepMeasurement = {
  usable: boolean;
  /** Why no estimate may be shown. */
  reason: 'too-short' | 'gaps' | 'no-motion' | 'insufficient-motion' | null;
  measuredMinutes: number;
  spanMinutes: number;
  coveragePercent: number;
  motionMinutes: number;
  sustainedMotionMinutes: number;
};

const SUSTAINED_MOTION = 8;
const MOTION_PEAK = 20;
const SAMPLES_FOR_A_PEAK = 5;

const MIN_NIGHT_MINUTES = 60;
const MIN_COVERAGE_PERCENT = 80;
const GAP_TOO_LONG_MINUTES = 15;
const MIN_MOTION_MINUTES = 3;

export function hasObservedMovement({ activity, samples, peakActivity }: ActivityEpoch): boolean {
  if (!Number.isFinite(activity) || activity < 0) return false;
  if (activity >= SUSTAINED_MOTION) return true;
  const readings = samples ?? 0;
  const peak = peakActivity ?? 0;
  const isSampled = Number.isInteger(readings) && readings >= SAMPLES_FOR_A_PEAK;
  return isSampled && peak >= MOTION_PEAK && peak <= 100;
}

export function isNightWindow(window: NightWindow | undefined): window is NightWindow {
  if (!window) return false;
  const { startAt, endAt } = window;
  return Number.isFinite(startAt) && Number.isFinite(endAt) && endAt > startAt;
}

const minuteOf = (t: number) => Math.floor(t / EPOCH_MS);

type Minute = { activity: number; moved: boolean };

function measuredMinutes(epochs: readonly ActivityEpoch[], night: NightWindow | null) {
  const minutes = new Map<number, Minute>();
  for (const epoch of epochs) {
    const { t, activity } = epoch;
    if (!Number.isFinite(t) || !Number.isFinite(activity)) continue;
    if (night && (t < night.startAt || t >= night.endAt)) continue;
    const known = minutes.get(minuteOf(t));
    minutes.set(minuteOf(t), {
      activity: Math.max(0, activity, known?.activity ?? 0),
      moved: hasObservedMovement(epoch) || known?.moved === true,
    });
  }
  return minutes;
}

/** The minutes that the measurement should hold: the first, and the one after the last. */
function expectedMinutes(measured: readonly number[], night: NightWindow | null) {
  if (night) return { first: minuteOf(night.startAt), end: Math.ceil(night.endAt / EPOCH_MS) };
  const first = measured[0] ?? 0;
  return { first, end: (measured.at(-1) ?? first - 1) + 1 };
}

function longestGap(measured: readonly number[], { first, end }: { first: number; end: number }) {
  let previous = first - 1;
  let longest = 0;
  for (const minute of [...measured, end]) {
    longest = Math.max(longest, minute - previous - 1);
    previous = minute;
  }
  return longest;
}

/** Whether a night was measured well enough to say anything about it. */
export function assessSleepMeasurement(
  epochs: readonly ActivityEpoch[],
  window?: NightWindow,
): SleepMeasurement {
  const night = isNightWindow(window) ? window : null;
  const minutes = measuredMinutes(epochs, night);
  const measured = [...minutes.keys()].sort((a, b) => a - b);
  const expected = expectedMinutes(measured, night);
  const spanMinutes = night
    ? Math.ceil((night.endAt - night.startAt) / EPOCH_MS)
    : expected.end - expected.first;
  const coverage = spanMinutes > 0 ? (measured.length / spanMinutes) * 100 : 0;
  const coveragePercent = Math.min(100, Math.round(coverage));
  const observed = [...minutes.values()];
  const motionMinutes = observed.filter(({ moved }) => moved).length;
  const sustained = observed.filter(({ activity }) => activity >= SUSTAINED_MOTION).length;

  const reasonNotToUse = () => {
    if (spanMinutes < MIN_NIGHT_MINUTES) return 'too-short';
    if (coveragePercent < MIN_COVERAGE_PERCENT) return 'gaps';
    if (longestGap(measured, expected) >= GAP_TOO_LONG_MINUTES) return 'gaps';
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
