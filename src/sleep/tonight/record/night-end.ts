import { type ActivityEpoch, EPOCH_MS } from '@/sleep/measure/activity-epochs';
import { hasObservedMovement } from '@/sleep/measure/observed-motion';

/** Nobody sleeps longer: a night that still runs then was forgotten. */
export const MAX_NIGHT_HOURS = 16;
export const LONGEST_NIGHT_MS = MAX_NIGHT_HOURS * 3_600_000;
/** Whoever says it so late that they are up had forgotten to. */
const FORGOTTEN_MS = 3_600_000;

/** No mattress moves a phone so much: somebody carries it. */
const CARRIED = 100;
/** So many minutes of a quarter of an hour are a walk. */
const WALK_MINUTES = 10;
const QUARTER_MINUTES = 15;
/** Whoever is in bed leaves the phone alone for so long, and turns over beside it. */
const REST_MINUTES = 90;
const FEWEST_TURNS = 3;

/** Nobody lies so long without turning over: in 23 nights in a laboratory it was 101 at most. */
export const LEFT_ALONE_MINUTES = 180;
/** Before that nobody has left for good. On a soft bed the phone feels little of whoever lies calmly. */
const SHORTEST_NIGHT_MS = 6 * 3_600_000;

const isCarried = ({ peakActivity }: ActivityEpoch) => (peakActivity ?? 0) >= CARRIED;

function beginsWalk(epochs: readonly ActivityEpoch[], index: number): boolean {
  const [first, ...next] = epochs.slice(index, index + QUARTER_MINUTES);
  if (!first || !isCarried(first)) return false;
  const inTime = next.filter(({ t }) => t < first.t + QUARTER_MINUTES * EPOCH_MS);
  return inTime.filter(isCarried).length >= WALK_MINUTES - 1;
}

/** Whether this is the last that is felt for hours: somebody has got up, and left the phone behind. */
function leavesPhone(epochs: readonly ActivityEpoch[], index: number): boolean {
  const [first, ...next] = epochs.slice(index, index + 1 + LEFT_ALONE_MINUTES);
  const last = next.at(-1);
  if (!first || !last || !hasObservedMovement(first)) return false;
  const isMeasured = last.t === first.t + LEFT_ALONE_MINUTES * EPOCH_MS;
  return isMeasured && !next.some(hasObservedMovement);
}

/** Whether somebody lies down for long; also a phone on a table rests, but feels nobody turn over. */
function hasRest(epochs: readonly ActivityEpoch[], fewestTurns: number): boolean {
  let minutes = 0;
  let turns = 0;
  return epochs.some((epoch) => {
    minutes = isCarried(epoch) ? 0 : minutes + 1;
    turns = isCarried(epoch) ? 0 : turns + Number(hasObservedMovement(epoch));
    return minutes >= REST_MINUTES && turns >= fewestTurns;
  });
}

/**
 * When a night ended of which somebody says at `finishedAt` that it is over. Whoever forgot to say so
 * got up when they walked about with the phone, or left it: after the alarm, or without lying down
 * again.
 */
export function nightEnd(
  epochs: readonly ActivityEpoch[],
  { startedAt, finishedAt, alarmT }: { startedAt: number; finishedAt: number; alarmT?: number },
): number {
  const gotUp = epochs.find(({ t }, index) => {
    if (t > finishedAt - FORGOTTEN_MS) return false;
    const before = epochs.slice(0, index);
    const isUp =
      (beginsWalk(epochs, index) && hasRest(before, 0)) ||
      (t >= startedAt + SHORTEST_NIGHT_MS &&
        leavesPhone(epochs, index) &&
        hasRest(before, FEWEST_TURNS));
    const isAfterAlarm = alarmT !== undefined && t >= alarmT;
    return isUp && (isAfterAlarm || !hasRest(epochs.slice(index), FEWEST_TURNS));
  });
  return Math.min(gotUp?.t ?? finishedAt, finishedAt, startedAt + LONGEST_NIGHT_MS);
}
