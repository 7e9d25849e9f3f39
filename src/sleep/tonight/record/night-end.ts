import { type ActivityEpoch, EPOCH_MS } from '@/sleep/measure/activity-epochs';
import { hasObservedMovement } from '@/sleep/measure/observed-motion';

/** A night that is active for longer was not finished in time. */
export const LONGEST_NIGHT_MS = 16 * 3_600_000;
/** Only a finish at least this long after the alarm, or after the longest sleep, is corrected. */
const LATE_FINISH_MS = 3_600_000;
const LONGEST_SLEEP_MS = 10 * 3_600_000;
/** Without an alarm, whoever is up before this may go back to bed. */
const SHORTEST_NIGHT_MS = 6 * 3_600_000;

/** Peak activity of a phone in the hand: movements through a mattress are weaker. */
const CARRIED_ACTIVITY = 100;
/** Carried minutes within a quarter of an hour that count as walking about. */
const WALK_MINUTES = 10;
const QUARTER_MINUTES = 15;

/** After this long without movement the bed is empty. In 23 laboratory nights the longest was 101 minutes. */
const LEFT_ALONE_MINUTES = 180;

const isCarried = ({ peakActivity }: ActivityEpoch) => (peakActivity ?? 0) >= CARRIED_ACTIVITY;

function startsWalking(epochs: readonly ActivityEpoch[], index: number): boolean {
  const [first, ...next] = epochs.slice(index, index + QUARTER_MINUTES);
  if (!first || !isCarried(first)) return false;
  const inTime = next.filter(({ t }) => t < first.t + QUARTER_MINUTES * EPOCH_MS);
  return inTime.filter(isCarried).length >= WALK_MINUTES - 1;
}

/** Whether this is the last movement for hours, as when the phone is left behind. */
function isLastMovement(epochs: readonly ActivityEpoch[], index: number): boolean {
  const [first, ...next] = epochs.slice(index, index + 1 + LEFT_ALONE_MINUTES);
  const last = next.at(-1);
  if (!first || !last || !hasObservedMovement(first)) return false;
  const isMeasured = last.t === first.t + LEFT_ALONE_MINUTES * EPOCH_MS;
  return isMeasured && !next.some(hasObservedMovement);
}

/**
 * When the night really ended, if it was plainly finished late. Getting up shows as walking about with
 * the phone, or leaving it behind.
 */
export function nightEnd(
  epochs: readonly ActivityEpoch[],
  { startedAt, finishedAt, alarmT }: { startedAt: number; finishedAt: number; alarmT?: number },
): number {
  const isLate = finishedAt > (alarmT ?? startedAt + LONGEST_SLEEP_MS) + LATE_FINISH_MS;
  const earliest = alarmT ?? startedAt + SHORTEST_NIGHT_MS;
  const gotUp = epochs.find(
    ({ t }, index) =>
      isLate && t >= earliest && (startsWalking(epochs, index) || isLastMovement(epochs, index)),
  );
  return Math.min(gotUp?.t ?? finishedAt, finishedAt, startedAt + LONGEST_NIGHT_MS);
}
