import type { sleep } from '@/i18n/he/sleep';
import { MINUTE_MS } from '@/platform/time-units';
import type { ActivityEpoch } from '../measure/activity-epochs';
import type { NightEpoch } from '../measure/night-analysis';
import { measuredMinutesWithin, minuteOf, minuteSpan } from '../measure/observed-motion';
import { CYCLE_MINUTES } from '../measure/sleep-stages';
import type { AlarmWindow } from './alarm-times';

/** The text of `he.sleep.alarm` that tells why the alarm rang at this moment. */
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

export const wakeDecision = (reason: WakeReason, at: number): WakeDecision => ({
  at,
  reason,
  noteKey: NOTES[reason],
});

/** The smart alarm rings at least this much early, or else at the end of the window. */
const MIN_LEAD_MS = 3 * MINUTE_MS;

/** The first awake or light minute of the window, else the first REM minute, else the window's end. */
export function chooseWakeMoment(
  epochs: readonly NightEpoch[],
  { earliestT, latestT }: AlarmWindow,
): WakeDecision {
  if (epochs.length === 0) return wakeDecision('no-data', latestT);
  const early = epochs.filter(({ t }) => t >= earliestT && t <= latestT - MIN_LEAD_MS);
  const light = early.find(({ stage }) => stage === 'awake' || stage === 'light');
  if (light) return wakeDecision('light-sleep', light.t);
  const rem = early.find(({ stage }) => stage === 'rem');
  return rem ? wakeDecision('cycle-end', rem.t) : wakeDecision('window-end', latestT);
}

const RECENT_MINUTES = 5;
const STILL_MINUTES = 10;

/**
 * The end of the last moving minute, if two or more of the last five minutes moved after ten still
 * ones, of which one may have moved. Needs no scored night, only 15 minutes without a gap.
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
  const movedBefore = moving.length - others.length - 1;
  return movedBefore <= 1 && minuteSpan(first).startT >= earliestT ? minuteSpan(last).endT : null;
}

/** The bedtimes that leave whole sleep cycles until `wakeT`, in ms. Not used by a screen yet. */
export function suggestBedtimes(
  wakeT: number,
  { latencyMinutes = 15, cycles = [6, 5, 4] }: { latencyMinutes?: number; cycles?: number[] } = {},
) {
  return cycles.map((count) => {
    const sleepMinutes = count * CYCLE_MINUTES;
    const bedtimeT = wakeT - (sleepMinutes + latencyMinutes) * MINUTE_MS;
    return { bedtimeT, cycles: count, sleepMinutes };
  });
}
