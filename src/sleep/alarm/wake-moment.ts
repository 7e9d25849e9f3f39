import type { sleep } from '@/i18n/he/sleep';
import { type ActivityEpoch, EPOCH_MS } from '../measure/activity-epochs';
import type { NightEpoch } from '../measure/night-analysis';
import { measuredMinutesWithin, minuteOf, minuteSpan } from '../measure/observed-motion';
import { CYCLE_MINUTES } from '../measure/sleep-stages';
import type { AlarmWindow } from './alarm-times';

/** What explains it to whoever was woken: a text of `he.sleep.alarm`. */
export type WakeNote = keyof typeof sleep.alarm;

const NOTES = {
  'window-end': 'windowEnd',
  'movement-after-rest': 'movementOpportunity',
  'light-sleep': 'lightSleep',
  'cycle-end': 'cycleEnd',
  'no-data': 'noData',
} as const satisfies Record<string, WakeNote>;

type WakeReason = keyof typeof NOTES;

export type WakeDecision = {
  at: number;
  reason: WakeReason;
  noteKey: WakeNote;
};

export const wakeFor = (reason: WakeReason, at: number): WakeDecision => ({
  at,
  reason,
  noteKey: NOTES[reason],
});

/** So close to its end the window is simply waited for. */
const NO_LONGER_EARLY_MS = 180_000;

/** The first light minute of the window, else the first dream, else the window's end. */
export function chooseWakeMoment(
  epochs: readonly NightEpoch[],
  { earliestT, latestT }: AlarmWindow,
): WakeDecision {
  if (epochs.length === 0) return wakeFor('no-data', latestT);
  const early = epochs.filter(({ t }) => t >= earliestT && t <= latestT - NO_LONGER_EARLY_MS);
  const light = early.find(({ stage }) => stage === 'awake' || stage === 'light');
  if (light) return wakeFor('light-sleep', light.t);
  const dream = early.find(({ stage }) => stage === 'rem');
  return dream ? wakeFor('cycle-end', dream.t) : wakeFor('window-end', latestT);
}

const RECENT_MINUTES = 5;
const STILL_MINUTES = 10;

/**
 * When somebody who lay still has begun to move: the end of the last minute that moved. It needs
 * no scored night, only a quarter of an hour without a missing minute.
 */
export function recentMovementAfterRest(
  epochs: readonly ActivityEpoch[],
  now: number,
  earliestT: number,
): number | null {
  const end = minuteOf(now);
  const recent = end - RECENT_MINUTES;
  const still = recent - STILL_MINUTES;
  const span = { startT: minuteSpan(still).startT, endT: minuteSpan(end).startT };
  const minutes = measuredMinutesWithin(epochs, span);
  if (minutes.size < end - still) return null;

  const moving = [...minutes].flatMap(([minute, { moved }]) => (moved ? [minute] : []));
  const [first, ...others] = moving.filter((minute) => minute >= recent);
  const last = others.at(-1);
  if (first === undefined || last === undefined || last < end - 2) return null;
  const stirred = moving.length - others.length - 1;
  return stirred <= 1 && minuteSpan(first).startT >= earliestT ? minuteSpan(last).endT : null;
}

/** When to go to bed for so many whole cycles until the instant `wakeT`, in ms. */
export function suggestBedtimes(
  wakeT: number,
  { latencyMinutes = 15, cycles = [6, 5, 4] }: { latencyMinutes?: number; cycles?: number[] } = {},
) {
  return cycles.map((count) => {
    const sleepMinutes = count * CYCLE_MINUTES;
    const bedtimeT = wakeT - (sleepMinutes + latencyMinutes) * EPOCH_MS;
    return { bedtimeT, cycles: count, sleepMinutes };
  });
}
