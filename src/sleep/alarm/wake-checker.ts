import type { ActivityEpoch } from '../measure/activity-epochs';
import { analyzeNight } from '../measure/night-analysis';
import { hasObservedMovement } from '../measure/observed-motion';
import { assessSleepMeasurement } from '../measure/sleep-measurement';
import { type AlarmWindow, LONGEST_ALARM_DELAY_MS } from './alarm-times';
import {
  chooseWakeMoment,
  recentMovementAfterRest,
  type WakeDecision,
  wakeFor,
} from './wake-moment';

/** In ms since 1970, with every minute measured until now. */
type NightSoFar = { startedAt: number; epochs: readonly ActivityEpoch[] };

type ReadNight = () => Promise<NightSoFar | null>;

/** Why to wake now, or null while it is better to wait. */
export async function dueActiveNightWake(
  now: number,
  bounds: AlarmWindow,
  readNight: ReadNight,
): Promise<WakeDecision | null> {
  if (now < bounds.earliestT) return null;
  if (now >= bounds.latestT) return wakeFor('window-end', bounds.latestT);
  const night = await readNight().catch(() => null);
  if (!night) return null;
  const { epochs, startedAt } = night;
  const movedAt = recentMovementAfterRest(epochs, now, bounds.earliestT);
  if (movedAt !== null) return wakeFor('movement-after-rest', movedAt);
  const soFar = { startAt: startedAt, endAt: now };
  const isUsable = assessSleepMeasurement(epochs, soFar).usable;
  const scored = isUsable ? analyzeNight(epochs, soFar)?.epochs : undefined;
  // Towards morning every quiet minute is called light. Only one that moved is known to be.
  const decision = chooseWakeMoment(scored?.filter(hasObservedMovement) ?? [], bounds);
  return decision.at <= now ? decision : null;
}

/**
 * Wakes at most once, when one of its checks finds the moment. `answered` tells what somebody said
 * to this occurrence of the alarm elsewhere, as in the phone's tray or before a restart.
 */
export function createActiveNightWakeChecker(alarm: {
  /** Asked for at each check: the phone may have come to another time zone. */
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
    // Rather ring once too often than let somebody oversleep.
    const answer = await answered().catch(() => null);
    // A snooze is asked about again, until the phone has rung for it.
    if (isOver || answer === 'snoozed') return;
    isOver = true;
    // The phone may have slept since the check began.
    if (answer === 'dismissed' || now() > alarm.bounds.latestT + LONGEST_ALARM_DELAY_MS) return;
    await wake(decision);
  }

  return {
    async check() {
      const time = now();
      const { bounds } = alarm;
      // The end of the window waits for no earlier check of the night.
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
