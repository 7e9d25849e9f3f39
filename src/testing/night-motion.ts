import { MINUTE_MS } from '@/platform/time-units';
import type { ActivityEpoch } from '@/sleep/measure/activity-epochs';

export type Sleeper = {
  fallsAsleepAfter?: number;
  wakesAt?: readonly number[];
  /** Weak motion, as measured by a phone that lies too far from the body. */
  moves?: 'briefly' | 'never';
  /** Lies still for most of each sleep cycle, and stirs towards its end. */
  inCycles?: boolean;
};

const MINUTES_AWAKE = 8;
const CYCLE_MINUTES = 90;

/**
 * Motion of a night: restless until asleep, a turn every half hour, and slight movement in REM
 * sleep.
 */
export function sleepThrough(
  { fallsAsleepAfter = 18, wakesAt = [], moves, inCycles = false }: Sleeper,
  bedtime: number,
  minutes: number,
  random: () => number,
): ActivityEpoch[] {
  const turns = new Set<number>();
  const pause = () => (inCycles ? CYCLE_MINUTES : 24 + Math.round(14 * random()));
  for (let turn = inCycles ? 80 : fallsAsleepAfter + 20; turn < minutes; turn += pause()) {
    turns.add(turn).add(turn + 1);
  }
  const isAwake = (minute: number) =>
    minute < fallsAsleepAfter ||
    minute >= minutes - 4 ||
    wakesAt.some((waking) => minute >= waking && minute < waking + MINUTES_AWAKE);
  const isDreaming = (minute: number) =>
    (inCycles || minute > minutes / 2) && minute % CYCLE_MINUTES > 0.72 * CYCLE_MINUTES;

  return Array.from({ length: minutes }, (_, minute) => {
    const still = 2 * random();
    const stirs = isAwake(minute) || turns.has(minute);
    const epoch = { t: bedtime + minute * MINUTE_MS, samples: 300 };
    if (moves) {
      const isFelt = moves === 'briefly' && turns.has(minute);
      return { ...epoch, activity: still, peakActivity: isFelt ? 30 : still };
    }
    const extra = isAwake(minute) ? 25 + 40 * random() : stirs ? 14 : isDreaming(minute) ? 3 : 0;
    const activity = still + extra;
    return { ...epoch, activity, peakActivity: Math.min(100, 1.5 * activity) };
  });
}
