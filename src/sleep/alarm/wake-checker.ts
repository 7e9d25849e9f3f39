import { logFailure } from '@/platform/log-failure';
import type { ActivityEpoch } from '../measure/activity-epochs';
import { analyzeNight } from '../measure/night-analysis';
import { hasObservedMovement } from '../measure/observed-motion';
import { assessSleepMeasurement } from '../measure/sleep-measurement';
import { type AlarmWindow, LONGEST_ALARM_DELAY_MS } from './alarm-times';
import {
  chooseWakeMoment,
  recentMovementAfterRest,
  type WakeDecision,
  wakeDecision,
} from './wake-moment';

/** The night that is being measured, with its minutes until now. */
type NightSoFar = { startedAt: number; epochs: readonly ActivityEpoch[] };

type ReadNight = () => Promise<NightSoFar | null>;

/** The decision to wake now, or null to wait for a better moment. */
export async function dueActiveNightWake(
  now: number,
  bounds: AlarmWindow,
  readNight: ReadNight,
): Promise<WakeDecision | null> {
  if (now < bounds.earliestT) return null;
  if (now >= bounds.latestT) return wakeDecision('window-end', bounds.latestT);
  const night = await readNight().catch(logFailure('reading the night for the smart alarm'));
  if (!night) return null;
  const { epochs, startedAt } = night;
  const movedAt = recentMovementAfterRest(epochs, now, bounds.earliestT);
  if (movedAt !== null) return wakeDecision('movement-after-rest', movedAt);
  const soFar = { startAt: startedAt, endAt: now };
  const isUsable = assessSleepMeasurement(epochs, soFar).usable;
  const scored = isUsable ? analyzeNight(epochs, soFar)?.epochs : undefined;
  // Towards morning every quiet minute is scored as light sleep, so only those with movement count.
  const decision = chooseWakeMoment(scored?.filter(hasObservedMovement) ?? [], bounds);
  return decision.at <= now ? decision : null;
}

/**
 * Wakes at most once, at the first check that finds a suitable moment. `answered` tells whether this
 * occurrence was dismissed or snoozed elsewhere, as on its notification or before a restart.
 */
export function createActiveNightWakeChecker(alarm: {
  /** Read at each check, since the phone's time zone may change. */
  readonly bounds: AlarmWindow;
  now: () => number;
  readNight: ReadNight;
  answered: () => Promise<'dismissed' | 'snoozed' | null>;
  wake: (decision: WakeDecision) => Promise<unknown>;
}) {
  const { now, readNight, answered, wake } = alarm;
  let isOver = false;
  let isChecking = false;

  async function ring(decision: WakeDecision) {
    // Rings if that can't be read: once too often is better than oversleeping.
    const answer = await answered().catch(logFailure('reading whether the alarm was dismissed'));
    // Later checks ask again, until the snooze has rung.
    if (isOver || answer === 'snoozed') return;
    isOver = true;
    // The phone may have been suspended since the check began.
    if (answer === 'dismissed' || now() > alarm.bounds.latestT + LONGEST_ALARM_DELAY_MS) return;
    await wake(decision);
  }

  return {
    async check() {
      const time = now();
      const { bounds } = alarm;
      // At the end of the window the alarm rings even if an earlier check hangs.
      if (isOver || (isChecking && time < bounds.latestT)) return;
      isChecking = true;
      try {
        const decision = await dueActiveNightWake(time, bounds, readNight);
        if (decision) await ring(decision);
      } finally {
        isChecking = false;
      }
    },
    cancel() {
      isOver = true;
    },
  };
}
