/*
 * Turns a night's minutes of activity into its sleep figures. The epochs are sorted, split at gaps
 * and scored into states and stages, and a quality check on the same epochs decides whether the
 * rest is worked out at all. If so, the stretch from onset to the last minute asleep is cut out,
 * and waking, efficiency and cycles are read from it. The steps rely on epochs in ascending order,
 * and on states and stages that match them by index.
 */
import { MINUTE_MS } from '@/platform/time-units';
import type { DateKey } from '@/store/days';
import { type ActivityEpoch, EPOCH_MS, isNextMinute, toActivityEpochs } from './activity-epochs';
import { assessSleepMeasurement, isNightWindow, type NightWindow } from './sleep-measurement';
import {
  CYCLE_MINUTES,
  classifyEpoch,
  estimateStages,
  minutesInARow,
  type SleepStage,
  type SleepState,
} from './sleep-stages';

export type NightEpoch = ActivityEpoch & { state: SleepState; stage: SleepStage };

/** What the hypnogram needs of an epoch. */
export type StagedMinute = Pick<NightEpoch, 't' | 'stage'>;

export type SleepCycle = { startT: number; endT: number; minutes: number };

/** Instants are in ms. */
export type NightAnalysis = {
  inBedAt: number;
  asleepAt: number | null;
  /**
   * Null if a usable night has no onset; a night that fails the quality check gets its end here
   * instead.
   */
  wokeAt: number | null;
  timeInBedMinutes: number;
  asleepMinutes: number;
  sleepLatencyMinutes: number | null;
  awakenings: number;
  awakeAfterSleepOnsetMinutes: number;
  /**
   * Null if the night was badly measured, 0 if it was well measured but has no onset.
   */
  efficiencyPercent: number | null;
  stageMinutes: Record<SleepStage, number>;
  cycles: SleepCycle[];
  epochs: NightEpoch[];
};

const MINUTES_TO_FALL_ASLEEP = 10;
const MINUTES_OF_AN_AWAKENING = 5;
const MIN_CYCLE_MINUTES = 20;

const finiteOr = (value: number | undefined, other: number) =>
  value !== undefined && Number.isFinite(value) ? value : other;

/** Splits at gaps: each run is scored by itself, so that no minute has neighbours across a gap. */
function consecutiveRuns(epochs: readonly ActivityEpoch[]): ActivityEpoch[][] {
  const runs: ActivityEpoch[][] = [];
  for (const epoch of epochs) {
    const run = runs.at(-1);
    if (run && isNextMinute(run.at(-1), epoch)) run.push(epoch);
    else runs.push([epoch]);
  }
  return runs;
}

function scoreEpochs(epochs: readonly ActivityEpoch[]): NightEpoch[] {
  // Joining the runs again in their order keeps one state per epoch, at the same index.
  const states = consecutiveRuns(epochs).flatMap((run) =>
    run.map((_, index) => classifyEpoch(run, index)),
  );
  const stages = estimateStages(epochs, states);
  return epochs.map((epoch, index) => ({
    ...epoch,
    state: states[index] ?? 'awake',
    stage: stages[index] ?? 'awake',
  }));
}

function minutesPerStage(epochs: readonly StagedMinute[]): Record<SleepStage, number> {
  const minutes = { awake: 0, light: 0, deep: 0, rem: 0 };
  for (const { stage } of epochs) minutes[stage] += 1;
  return minutes;
}

/** From sleep onset to the last minute asleep; empty without an onset. */
function asleepPart(epochs: readonly NightEpoch[]): NightEpoch[] {
  const rows = minutesInARow(epochs, ({ state }) => state === 'sleep');
  // The count reaches ten at the tenth minute asleep, so the onset lies nine entries back: a ten
  // at index 32 means an onset at 23.
  const asleep = rows.indexOf(MINUTES_TO_FALL_ASLEEP);
  if (asleep < 0) return [];
  const last = rows.findLastIndex((minutes) => minutes > 0);
  return epochs.slice(asleep - MINUTES_TO_FALL_ASLEEP + 1, last + 1);
}

/** Cycles end at a waking or a REM minute, or at their maximum length. A gap always ends them. */
function minutesToEndCycle(epoch: NightEpoch, follows: boolean): number {
  if (!follows) return MIN_CYCLE_MINUTES;
  const isBoundary = epoch.stage === 'awake' || epoch.stage === 'rem';
  // With cycles of 90 minutes this is 49.5 at a waking or REM minute, and 126 otherwise.
  return (isBoundary ? 0.55 : 1.4) * CYCLE_MINUTES;
}

function findCycles(asleep: readonly NightEpoch[]): SleepCycle[] {
  const cycles: SleepCycle[] = [];
  let start = 0;
  let startT = asleep[0]?.t ?? 0;
  let previous = asleep[0];
  for (const [index, epoch] of asleep.entries()) {
    if (!previous || index === 0) continue;
    const follows = isNextMinute(previous, epoch);
    const minutes = index - start;
    const ends = minutes >= minutesToEndCycle(epoch, follows);
    // Before a gap the cycle ends with its last measured minute; otherwise it ends where the next
    // one begins, so that no minute counts twice.
    if (ends) cycles.push({ startT, endT: follows ? epoch.t : previous.t + EPOCH_MS, minutes });
    // A stretch of less than 20 minutes before a gap is dropped, but counting still has to start
    // anew behind it.
    if (ends || !follows) {
      start = index;
      startT = epoch.t;
    }
    previous = epoch;
  }
  // The last epoch only marks the end and is not counted: from index 252 to 299 are 47 minutes.
  const minutes = asleep.length - 1 - start;
  if (previous && minutes >= MIN_CYCLE_MINUTES) {
    cycles.push({ startT, endT: previous.t, minutes });
  }
  // Time awake in bed, or out of it, is no cycle.
  const hasSleep = ({ startT, endT }: SleepCycle) =>
    asleep.filter(({ t, state }) => t >= startT && t < endT && state === 'sleep').length >=
    MINUTES_TO_FALL_ASLEEP;
  return cycles.filter(hasSleep);
}

/** The date of an instant in ms. */
export const nightDateKey = (
  instant: number,
  timeZone: string,
  dayKeyOf: (instant: Date, timeZone: string) => DateKey,
): DateKey => dayKeyOf(new Date(instant), timeZone);

/** Null for fewer than ten epochs without a valid night window. */
export function analyzeNight(
  measured: readonly ActivityEpoch[],
  night?: NightWindow,
): NightAnalysis | null {
  if (measured.length < MINUTES_TO_FALL_ASLEEP && !isNightWindow(night)) return null;
  const sorted = toActivityEpochs(measured).sort((a, b) => a.t - b.t);
  const epochs = scoreEpochs(sorted);
  const { usable, spanMinutes } = assessSleepMeasurement(sorted, night);

  // Without epochs, infinity lets the start of the window win as the minimum below.
  const firstT = epochs[0]?.t ?? Number.POSITIVE_INFINITY;
  const endT = (epochs.at(-1)?.t ?? 0) + EPOCH_MS;
  const bedtime = finiteOr(night?.startAt, firstT);
  const inBedAt = Math.min(bedtime, firstT);
  const nightEnd = finiteOr(night?.endAt, endT);

  const withoutSleep: NightAnalysis = {
    inBedAt,
    asleepAt: null,
    wokeAt: nightEnd > inBedAt ? nightEnd : endT,
    timeInBedMinutes: spanMinutes,
    asleepMinutes: 0,
    sleepLatencyMinutes: null,
    awakenings: 0,
    awakeAfterSleepOnsetMinutes: 0,
    efficiencyPercent: null,
    stageMinutes: minutesPerStage([]),
    cycles: [],
    epochs,
  };
  if (!usable) return withoutSleep;

  const stageMinutes = minutesPerStage(epochs);
  const asleep = asleepPart(epochs);
  const [onset] = asleep;
  const last = asleep.at(-1);
  if (!onset || !last) return { ...withoutSleep, wokeAt: null, efficiencyPercent: 0, stageMinutes };

  // Each awake minute holds its running count, the others 0. Values above 0 thus give the minutes
  // awake, while exactly 5 occurs once in a long waking, so that one of 8 minutes is a single
  // awakening.
  const awakeInARow = minutesInARow(asleep, ({ state }) => state === 'awake');
  const awakeMinutes = awakeInARow.filter((minutes) => minutes > 0).length;
  // Efficiency divides this by the number of all epochs, also those outside the window, and not by
  // the time in bed.
  const asleepMinutes = asleep.length - awakeMinutes;
  return {
    inBedAt,
    asleepAt: onset.t,
    // The night may end within its last minute.
    wokeAt: Math.min(last.t + EPOCH_MS, nightEnd),
    timeInBedMinutes: spanMinutes,
    asleepMinutes,
    sleepLatencyMinutes: Math.round((onset.t - inBedAt) / MINUTE_MS),
    awakenings: awakeInARow.filter((minutes) => minutes === MINUTES_OF_AN_AWAKENING).length,
    awakeAfterSleepOnsetMinutes: awakeMinutes,
    efficiencyPercent: Math.round((asleepMinutes / epochs.length) * 100),
    stageMinutes,
    cycles: findCycles(asleep),
    epochs,
  };
}
