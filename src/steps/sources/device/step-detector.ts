/*
 * Turns acceleration readings into a number of steps. Each reading updates a filter that takes
 * gravity and noise out of the signal; a peak ends when the signal falls far enough, and a chain
 * of well-spaced peaks becomes steps. Readings have to arrive in order of time. A gap discards the
 * filter and the chain, but the confirmed total stays.
 */
import type { MotionReading } from '@/platform/step-sensors/types';

export const DEFAULT_STEP_OPTIONS = {
  minThreshold: 0.6,
  maxThreshold: 4,
  /** Shortest and longest time between two steps of a walk. */
  minStepMs: 250,
  maxStepMs: 2000,
  /** Regular steps that make a walk. Fewer may come from picking up the phone. */
  warmupSteps: 4,
  gapResetMs: 1500,
};
type StepOptions = typeof DEFAULT_STEP_OPTIONS;

/**
 * Time constants of the filters: after this many seconds, a filter has covered about 63% of the
 * way to a steady input.
 */
const GRAVITY_SECONDS = 1.5;
const SMOOTHING_SECONDS = 0.06;
const AMPLITUDE_SECONDS = 3;
const THRESHOLD_OF_AMPLITUDE = 0.4;
const RELEASE_OF_THRESHOLD = 0.5;

/** State of the filter since the last gap in the readings. */
const freshStream = () => ({
  gravity: 0,
  smoothed: 0,
  amplitude: 0,
  lastTime: null as number | null,
  isAbove: false,
  peak: 0,
  lastStep: null as number | null,
  chain: 0,
});

/** Detects steps in acceleration readings: each one is a peak above an adaptive threshold. */
export class StepDetector {
  private readonly options: StepOptions;
  private stream = freshStream();
  private peakTime = 0;
  private confirmed = 0;

  constructor(options: Partial<StepOptions> = {}) {
    this.options = { ...DEFAULT_STEP_OPTIONS, ...options };
  }

  get total(): number {
    return this.confirmed;
  }

  get threshold(): number {
    const { minThreshold, maxThreshold } = this.options;
    // An amplitude of 5 gives a threshold of 2; an amplitude of 1 would give 0.4 and is raised to
    // 0.6.
    const wanted = THRESHOLD_OF_AMPLITUDE * this.stream.amplitude;
    return Math.min(maxThreshold, Math.max(minThreshold, wanted));
  }

  resetStream() {
    this.stream = freshStream();
  }

  /** Returns how many steps this reading confirmed. */
  push({ t, x, y, z }: MotionReading): number {
    const length = Math.hypot(x, y, z);
    if (!Number.isFinite(length)) return 0;

    const { lastTime } = this.stream;
    if (lastTime === null || t <= lastTime || t - lastTime > this.options.gapResetMs) {
      this.resetStream();
      this.stream.lastTime = t;
      // Starting from the measured length keeps the first difference from gravity small; starting
      // from 0 would look like a huge peak.
      this.stream.gravity = length;
      return 0;
    }
    this.updateFilter(length, (t - lastTime) / 1000);
    this.stream.lastTime = t;
    return this.isPeakOver(t) ? this.confirm(this.peakTime) : 0;
  }

  private updateFilter(length: number, seconds: number) {
    const { stream } = this;
    // The weight follows from the time passed, so the smoothing doesn't depend on how often
    // readings arrive.
    const towards = (from: number, to: number, constant: number) =>
      from + (to - from) * (1 - Math.exp(-seconds / constant));
    stream.gravity = towards(stream.gravity, length, GRAVITY_SECONDS);
    stream.smoothed = towards(stream.smoothed, length - stream.gravity, SMOOTHING_SECONDS);
    stream.amplitude = towards(stream.amplitude, Math.abs(stream.smoothed), AMPLITUDE_SECONDS);
  }

  private isPeakOver(t: number): boolean {
    const { stream, threshold } = this;
    // Above the threshold only a new maximum counts as rising, so peakTime ends up at the top of
    // the peak.
    const isRising = stream.smoothed > (stream.isAbove ? stream.peak : threshold);
    if (isRising) {
      stream.isAbove = true;
      stream.peak = stream.smoothed;
      this.peakTime = t;
      return false;
    }
    // The peak ends at half the threshold; small swings around the threshold itself would
    // otherwise count as several peaks.
    if (!stream.isAbove || stream.smoothed > threshold * RELEASE_OF_THRESHOLD) return false;
    stream.isAbove = false;
    return true;
  }

  private confirm(time: number): number {
    const { stream } = this;
    const { minStepMs, maxStepMs, warmupSteps } = this.options;
    const pause = stream.lastStep === null ? null : time - stream.lastStep;
    // A peak that comes too early leaves lastStep as it was, so the next one is measured from the
    // last accepted step.
    if (pause !== null && pause < minStepMs) return 0;
    if (pause !== null && pause > maxStepMs) stream.chain = 0;
    stream.lastStep = time;
    stream.chain += 1;
    if (stream.chain < warmupSteps) return 0;
    // The fourth step also brings in the three before it: a regular walk returns 0, 0, 0, 4, 1, 1.
    const steps = stream.chain === warmupSteps ? warmupSteps : 1;
    this.confirmed += steps;
    return steps;
  }
}

export function countSteps(
  readings: readonly MotionReading[],
  options?: Partial<StepOptions>,
): number {
  const detector = new StepDetector(options);
  for (const reading of readings) detector.push(reading);
  return detector.total;
}
