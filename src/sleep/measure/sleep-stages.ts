import { MINUTE_MS } from '@/platform/time-units';
import { type ActivityEpoch, EPOCH_MS, isNextMinute } from './activity-epochs';

export type SleepState = 'sleep' | 'awake';
export type SleepStage = 'awake' | 'light' | 'deep' | 'rem';

export const CYCLE_MINUTES = 90;

const ACTIVITY_CAP = 300;
const QUIET_ACTIVITY = 3;
const MINUTES_TO_DEEP_SLEEP = 12;

/** Cole-Kripke weights for one-minute epochs, from four minutes before to two after. */
const WEIGHTS = [404, 598, 326, 441, 1408, 508, 350];
const MINUTES_BEFORE = 4;

function scoredActivity(epoch: ActivityEpoch | undefined): number {
  if (!epoch || !Number.isFinite(epoch.activity)) return 0;
  return Math.min(ACTIVITY_CAP, Math.max(0, epoch.activity));
}

/** Cole-Kripke scoring. The list must hold consecutive minutes: neighbours are taken by index. */
export function classifyEpoch(epochs: readonly ActivityEpoch[], index: number): SleepState {
  const weighted = WEIGHTS.reduce(
    (sum, weight, place) => sum + weight * scoredActivity(epochs[index + place - MINUTES_BEFORE]),
    0,
  );
  return 0.00001 * weighted < 1 ? 'sleep' : 'awake';
}

/** For each epoch, the number of consecutive minutes up to it that pass the test. Gaps reset it. */
export function minutesInARow<Epoch extends ActivityEpoch>(
  epochs: readonly Epoch[],
  passes: (epoch: Epoch, index: number) => boolean,
): number[] {
  let row = 0;
  return epochs.map((epoch, index) => {
    if (!passes(epoch, index)) row = 0;
    else row = isNextMinute(epochs[index - 1], epoch) ? row + 1 : 1;
    return row;
  });
}

/** A long quiet run early in the night is deep sleep; a restless end of a late cycle is REM. */
export function estimateStages(
  epochs: readonly ActivityEpoch[],
  states: readonly SleepState[],
): SleepStage[] {
  const start = epochs[0]?.t ?? 0;
  const nightMs = Math.max(EPOCH_MS, (epochs.at(-1)?.t ?? 0) - start);
  const isQuiet = (epoch: ActivityEpoch) => scoredActivity(epoch) <= QUIET_ACTIVITY;
  const quietMinutes = minutesInARow(
    epochs,
    (epoch, index) => states[index] === 'sleep' && isQuiet(epoch),
  );
  return epochs.map((epoch, index) => {
    if (states[index] === 'awake') return 'awake';
    const elapsed = Math.max(0, epoch.t - start);
    const partOfNight = elapsed / nightMs;
    if ((quietMinutes[index] ?? 0) >= MINUTES_TO_DEEP_SLEEP) {
      return partOfNight < 0.55 ? 'deep' : 'light';
    }
    const partOfCycle = (Math.round(elapsed / MINUTE_MS) % CYCLE_MINUTES) / CYCLE_MINUTES;
    return partOfNight > 0.5 && partOfCycle > 0.72 && !isQuiet(epoch) ? 'rem' : 'light';
  });
}
