/*
 * Breaks each stored sleep cycle down into minutes per stage, measured minutes and missing
 * minutes. The timeline sets the limits: a cycle is first cut to the time asleep, then every epoch
 * adds its overlap with what is left.
 */
import { MINUTE_MS } from '@/platform/time-units';
import { clip, lengthOf, overlap } from '@/sleep/intervals';
import { EPOCH_MS } from '@/sleep/measure/activity-epochs';
import type { NightEpoch, SleepCycle } from '@/sleep/measure/night-analysis';
import { minuteOf } from '@/sleep/measure/observed-motion';
import type { SleepStage } from '@/sleep/measure/sleep-stages';
import type { NightTimeline } from './night-timeline';

export type NightCycleDetail = {
  /** Its index among the stored cycles. */
  index: number;
  /**
   * The start and end after cutting, in ms, so they can differ from those of the stored cycle.
   */
  startT: number;
  endT: number;
  minutes: number;
  measuredMinutes: number;
  missingMinutes: number;
  /** In minutes. */
  stages: Record<SleepStage, number>;
};

/** The cycles, cut to the time asleep; none if the timeline marks no sleep. */
export function describeNightCycles(
  cycles: readonly SleepCycle[],
  epochs: readonly NightEpoch[],
  timeline: NightTimeline | null,
): NightCycleDetail[] {
  if (!timeline || timeline.asleepAt === null) return [];
  // Without a known wake time, sleep is taken to last until the timeline ends.
  const asleep = { startT: timeline.asleepAt, endT: timeline.wokeAt ?? timeline.endedAt };
  // Keyed by minute, so two epochs of the same minute count once; the later one in the list stays.
  const measured = new Map(epochs.map((epoch) => [minuteOf(epoch.t), epoch]));
  // A cycle wholly outside the sleep gives no entry, but the others keep their stored index.
  return cycles.flatMap((cycle, index) =>
    clip([cycle], asleep).map((slept) => {
      const stages = { awake: 0, light: 0, deep: 0, rem: 0 };
      for (const { t, stage } of measured.values()) {
        stages[stage] += overlap({ startT: t, endT: t + EPOCH_MS }, slept) / MINUTE_MS;
      }
      const minutes = Math.round(lengthOf(slept) / MINUTE_MS);
      const measuredMinutes = Math.round(stages.awake + stages.light + stages.deep + stages.rem);
      // The clamp prevents a negative result if the measured sum exceeds the length.
      const missingMinutes = Math.max(0, minutes - measuredMinutes);
      return { index, ...slept, minutes, measuredMinutes, missingMinutes, stages };
    }),
  );
}
