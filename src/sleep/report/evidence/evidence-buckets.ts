import { MINUTE_MS } from '@/platform/time-units';
import { duration, type Interval, lengthOf } from '@/sleep/intervals';

/** One of the equal parts into which the signals chart divides a night. Shares go from 0 to 1. */
export type EvidenceBucket = {
  startedAt: number;
  endedAt: number;
  /** The share with motion data. */
  coverage: number;
  /** The moving share of the measured part. */
  movement: number;
  snoreSeconds: number;
  otherSoundSeconds: number;
  /** Null without recordings, or if the length of one is unknown. */
  recordingFraction: number | null;
};

const MAX_BUCKETS = 24;

/** The intervals of each kind of observation, without overlaps. */
type Observed = Record<
  'measured' | 'moving' | 'snores' | 'otherSounds' | 'recorded' | 'perhapsRecorded',
  readonly Interval[]
>;

export function evidenceBuckets(span: Interval, observed: Observed): EvidenceBucket[] {
  const length = lengthOf(span);
  const count = Math.min(MAX_BUCKETS, Math.ceil(length / MINUTE_MS));
  return Array.from({ length: count }, (_, index) => {
    const slice = {
      startT: span.startT + (index * length) / count,
      endT: span.startT + ((index + 1) * length) / count,
    };
    const within = (intervals: readonly Interval[]) => duration(intervals, slice);
    const measured = within(observed.measured);
    const recorded = within(observed.recorded);
    const isUnclear = recorded < lengthOf(slice) && within(observed.perhapsRecorded) > 0;
    return {
      startedAt: slice.startT,
      endedAt: slice.endT,
      coverage: measured / lengthOf(slice),
      movement: measured > 0 ? within(observed.moving) / measured : 0,
      snoreSeconds: within(observed.snores) / 1000,
      otherSoundSeconds: within(observed.otherSounds) / 1000,
      recordingFraction:
        observed.recorded.length === 0 || isUnclear ? null : recorded / lengthOf(slice),
    };
  });
}
