import { MINUTE_MS } from '@/platform/time-units';
import type { Interval } from '../intervals';
import { type ActivityEpoch, epochStart } from './activity-epochs';

/** An activity that counts as movement even without a peak. */
export const SUSTAINED_MOTION = 8;
const MOTION_PEAK = 20;
const SAMPLES_FOR_A_PEAK = 5;

export function hasObservedMovement({ activity, samples, peakActivity }: ActivityEpoch): boolean {
  if (!Number.isFinite(activity) || activity < 0) return false;
  if (activity >= SUSTAINED_MOTION) return true;
  const readings = samples ?? 0;
  const peak = peakActivity ?? 0;
  const isSampled = Number.isInteger(readings) && readings >= SAMPLES_FOR_A_PEAK;
  return isSampled && peak >= MOTION_PEAK && peak <= 100;
}

/** The number of a minute, counted from 1970. */
export const minuteOf = (t: number) => Math.floor(t / MINUTE_MS);

export const minuteSpan = (minute: number): Interval => ({
  startT: minute * MINUTE_MS,
  endT: (minute + 1) * MINUTE_MS,
});

/** The numbers of all minutes that the interval overlaps. */
export function coveredMinutes({ startT, endT }: Interval): number[] {
  const first = minuteOf(startT);
  const count = Math.max(0, Math.ceil(endT / MINUTE_MS) - first);
  return Array.from({ length: count }, (_, index) => first + index);
}

export type MeasuredMinute = { activity: number; moved: boolean };

/** Keyed by minute number, in ascending order. Of a minute measured twice, the higher activity counts. */
export function measuredMinutes(epochs: readonly ActivityEpoch[]): Map<number, MeasuredMinute> {
  const minutes = new Map<number, MeasuredMinute>();
  let last = Number.NEGATIVE_INFINITY;
  let isInOrder = true;
  for (const epoch of epochs) {
    const minute = minuteOf(epoch.t);
    const known = minutes.get(minute);
    minutes.set(minute, {
      activity: Math.max(0, epoch.activity, known?.activity ?? 0),
      moved: hasObservedMovement(epoch) || known?.moved === true,
    });
    isInOrder &&= minute >= last;
    last = minute;
  }
  // Stored nights are in order, and a month has thousands of minutes.
  return isInOrder ? minutes : new Map([...minutes].sort(([a], [b]) => a - b));
}

/** The measured minutes that overlap the span. Activities out of range are ignored. */
export function measuredMinutesWithin(
  epochs: readonly ActivityEpoch[],
  { startT, endT }: Interval,
): Map<number, MeasuredMinute> {
  const from = epochStart(startT);
  return measuredMinutes(
    epochs.filter(
      ({ t, activity }) => activity >= 0 && activity <= 100 && t >= from && epochStart(t) < endT,
    ),
  );
}
