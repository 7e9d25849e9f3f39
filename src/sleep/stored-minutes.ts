import { EPOCH_MS } from './measure/activity-epochs';
import type { NightEpoch } from './measure/night-analysis';
import { SAMPLES_FOR_A_PEAK } from './measure/observed-motion';
import { listOf, withNumbers } from './readable-lists';
import type { AcousticRhythmWindow } from './sound/night-audio';

/**
 * An earlier version stored runs of equal minutes. Each begins with how long nothing was measured
 * before it, in ms, and its number of minutes; what they have in common follows.
 */
type LatestTask = { startT: number; runs: number[][] };

const areRuns = (value: unknown): value is LatestTask =>
  withNumbers('startT')(value) &&
  'runs' in value &&
  Array.isArray(value.runs) &&
  value.runs.every((run) => Array.isArray(run) && run.every(Number.isInteger));

/** What cannot be read is left out; the rest of the night still counts. */
const minutesOf =
  <Minute>(
    isMinute: (value: unknown) => value is Minute,
    fromNumbers: (startT: number, numbers: number[]) => Minute,
  ) =>
  (stored: unknown): Minute[] => {
    if (!areRuns(stored)) return listOf(isMinute).parse(stored);
    let t = stored.startT;
    return stored.runs.flatMap(([missing = 0, count = 0, ...numbers]) => {
      const startT = t + missing;
      t = startT + count * EPOCH_MS;
      return Array.from({ length: count }, (_, index) =>
        fromNumbers(startT + index * EPOCH_MS, numbers),
      );
    });
  };

const STAGES = ['awake', 'light', 'deep', 'rem'] as const;
const hasMotion = withNumbers('t', 'activity');

export const readEpochs = minutesOf<NightEpoch>(
  (value): value is NightEpoch => hasMotion(value) && 'state' in value && 'stage' in value,
  (t, [stage = 0, activity = 0, peakActivity = 0]) => {
    const known = STAGES[stage] ?? 'awake';
    const state = known === 'awake' ? 'awake' : 'sleep';
    return { t, activity, samples: SAMPLES_FOR_A_PEAK, peakActivity, state, stage: known };
  },
);

export const readRhythm = minutesOf<AcousticRhythmWindow>(
  withNumbers('startT', 'endT', 'cyclesPerMinute', 'confidence'),
  (startT, [tenths = 0, twentieths = 0]) => ({
    startT,
    endT: startT + EPOCH_MS,
    cyclesPerMinute: tenths / 10,
    confidence: twentieths / 20,
  }),
);
