import { HOUR_MS, MINUTE_MS } from '@/platform/time-units';

/** An epoch is one minute: the unit in which nights are measured, scored and stored. */
export const EPOCH_MS = MINUTE_MS;

/** A night that is active for longer was not finished in time. */
export const LONGEST_NIGHT_MS = 16 * HOUR_MS;

/** The magnitude that counts as activity 100: turning over in bed. */
const FULL_TURN_G = 1.2;
const MIN_SAMPLES_PER_EPOCH = 5;

/** One minute of motion; `t` is its start in ms, activities go from 0 to 100. */
export type ActivityEpoch = {
  t: number;
  activity: number;
  samples?: number | null;
  peakActivity?: number | null;
};

/** One accelerometer reading in g: its distance from 1 g, and from the estimated gravity. */
export type MotionSample = { t: number; magnitude: number; peakMagnitude?: number };

export function epochStart(t: number): number {
  return Math.floor(t / EPOCH_MS) * EPOCH_MS;
}

const activityOf = (magnitude: number) =>
  Math.min(100, Math.max(0, (magnitude / FULL_TURN_G) * 100));

function peakOf({ magnitude, peakMagnitude }: MotionSample): number {
  const isKnown = peakMagnitude !== undefined && Number.isFinite(peakMagnitude);
  return activityOf(isKnown ? Math.max(magnitude, peakMagnitude) : magnitude);
}

/** Minutes with fewer than `MIN_SAMPLES_PER_EPOCH` readings are dropped. */
export function buildEpochs(samples: readonly MotionSample[]): ActivityEpoch[] {
  const minutes = new Map<number, { total: number; samples: number; peakActivity: number }>();
  for (const sample of samples) {
    const t = epochStart(sample.t);
    const minute = minutes.get(t) ?? { total: 0, samples: 0, peakActivity: 0 };
    minute.total += activityOf(sample.magnitude);
    minute.samples += 1;
    minute.peakActivity = Math.max(minute.peakActivity, peakOf(sample));
    minutes.set(t, minute);
  }
  return [...minutes]
    .filter(([, minute]) => minute.samples >= MIN_SAMPLES_PER_EPOCH)
    .map(([t, { total, ...minute }]) => ({ t, activity: total / minute.samples, ...minute }))
    .sort((a, b) => a.t - b.t);
}

/** Removes the sleep state and stage from scored epochs. */
export function toActivityEpochs(epochs: readonly ActivityEpoch[]): ActivityEpoch[] {
  return epochs.map(({ t, activity, samples, peakActivity }) => ({
    t,
    activity,
    samples,
    peakActivity,
  }));
}

const minutesBetween = (earlier: ActivityEpoch, later: ActivityEpoch) =>
  Math.round((later.t - earlier.t) / EPOCH_MS);

export function isNextMinute(earlier: ActivityEpoch | undefined, later: ActivityEpoch): boolean {
  return earlier !== undefined && minutesBetween(earlier, later) === 1;
}

/** `fromT` and `toT` are the epochs on either side of a gap, in ms. */
export function findGaps(epochs: readonly ActivityEpoch[]) {
  return epochs.flatMap((epoch, index) => {
    const earlier = epochs[index - 1];
    const minutes = earlier ? minutesBetween(earlier, epoch) - 1 : 0;
    return earlier && minutes > 0 ? [{ fromT: earlier.t, toT: epoch.t, minutes }] : [];
  });
}

/** Minutes without an epoch between the first and the last one. */
export const missingMinutes = (epochs: readonly ActivityEpoch[]): number =>
  findGaps(epochs).reduce((missing, { minutes }) => missing + minutes, 0);
