import { HOUR_MS, MINUTE_MS } from '@/platform/time-units';
import { type ActivityEpoch, LONGEST_NIGHT_MS } from '@/sleep/measure/activity-epochs';
import { hasObservedMovement } from '@/sleep/measure/observed-motion';

/** Only a finish at least this long after the alarm, or after the longest sleep, is corrected. */
const LATE_FINISH_MS = HOUR_MS;
const LONGEST_SLEEP_MS = 10 * HOUR_MS;

/** Peak activity of a phone in the hand: movements through a mattress are weaker. */
const CARRIED_ACTIVITY = 100;
/** Carried minutes within a quarter of an hour that count as walking about. */
const WALK_MINUTES = 10;
const QUARTER_MINUTES = 15;
/** Time in bed: the phone is not carried for this long, and feels this many movements. */
const REST_MINUTES = 90;
const MIN_TURNS = 3;

/** After this long without movement the bed is empty. In 23 laboratory nights the longest was 101 minutes. */
const LEFT_ALONE_MINUTES = 180;
/** Stillness counts only after this time: through a soft mattress the phone may feel no calm sleeper. */
const SHORTEST_NIGHT_MS = 6 * HOUR_MS;

const isCarried = ({ peakActivity }: ActivityEpoch) => (peakActivity ?? 0) >= CARRIED_ACTIVITY;

function startsWalking(epochs: readonly ActivityEpoch[], index: number): boolean {
  const [first, ...next] = epochs.slice(index, index + QUARTER_MINUTES);
  if (!first || !isCarried(first)) return false;
  const inTime = next.filter(({ t }) => t < first.t + QUARTER_MINUTES * MINUTE_MS);
  return inTime.filter(isCarried).length >= WALK_MINUTES - 1;
}

/** Whether this is the last movement for hours, as when the phone is left behind. */
function isLastMovement(epochs: readonly ActivityEpoch[], index: number): boolean {
  const [first, ...next] = epochs.slice(index, index + 1 + LEFT_ALONE_MINUTES);
  const last = next.at(-1);
  if (!first || !last || !hasObservedMovement(first)) return false;
  const isMeasured = last.t === first.t + LEFT_ALONE_MINUTES * MINUTE_MS;
  return isMeasured && !next.some(hasObservedMovement);
}

/** Whether the epochs contain time in bed. `minTurns` tells it from a phone that lies on a table. */
function hasRest(epochs: readonly ActivityEpoch[], minTurns: number): boolean {
  let minutes = 0;
  let turns = 0;
  return epochs.some((epoch) => {
    minutes = isCarried(epoch) ? 0 : minutes + 1;
    turns = isCarried(epoch) ? 0 : turns + Number(hasObservedMovement(epoch));
    return minutes >= REST_MINUTES && turns >= minTurns;
  });
}

/**
 * When the night really ended, if it was finished late. Getting up shows as walking about with the
 * phone, or leaving it behind, either after the alarm or without going back to bed. A stale night that
 * shows neither ends with its alarm, or after the longest sleep.
 */
export function nightEnd(
  measured: readonly ActivityEpoch[],
  { startedAt, finishedAt, alarmT }: { startedAt: number; finishedAt: number; alarmT?: number },
): number {
  const staleT = startedAt + LONGEST_NIGHT_MS;
  // An alarm that was set in the afternoon is tomorrow's.
  const isOfNight = alarmT !== undefined && alarmT <= staleT;
  const expectedT = isOfNight ? alarmT : startedAt + LONGEST_SLEEP_MS;
  const lastT = Math.min(finishedAt, staleT);
  if (lastT <= expectedT + LATE_FINISH_MS) return lastT;
  const epochs = measured.filter(({ t }) => t < lastT);
  const gotUp = epochs.find(({ t }, index) => {
    const before = epochs.slice(0, index);
    const isUp =
      (startsWalking(epochs, index) && hasRest(before, 0)) ||
      (t >= startedAt + SHORTEST_NIGHT_MS &&
        isLastMovement(epochs, index) &&
        hasRest(before, MIN_TURNS));
    const isAfterAlarm = alarmT !== undefined && t >= alarmT;
    return isUp && (isAfterAlarm || !hasRest(epochs.slice(index), MIN_TURNS));
  });
  return gotUp?.t ?? (lastT < staleT ? lastT : expectedT);
}
