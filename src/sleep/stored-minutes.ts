import { hasNumbers, lenientList } from './lenient-list';
import { EPOCH_MS } from './measure/activity-epochs';
import type { NightEpoch } from './measure/night-analysis';
import { SAMPLES_FOR_A_PEAK } from './measure/observed-motion';
import type { AcousticRhythmWindow } from './sound/night-audio';

/**
 * The format of an earlier version: runs of equal minutes. A run lists the gap before it in ms, its
 * number of minutes, and the values that these have in common.
 */
type MinuteRuns = { startT: number; runs: number[][] };

const isMinuteRuns = (value: unknown): value is MinuteRuns =>
  hasNumbers('startT')(value) &&
  'runs' in value &&
  Array.isArray(value.runs) &&
  value.runs.every((run) => Array.isArray(run) && run.every(Number.isInteger));

/** Reads both formats. Unreadable minutes are dropped. */
const minutesReader =
  <Minute>(
    isMinute: (value: unknown) => value is Minute,
    fromNumbers: (startT: number, numbers: number[]) => Minute,
  ) =>
  (stored: unknown): Minute[] => {
    if (!isMinuteRuns(stored)) return lenientList(isMinute).parse(stored);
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
const hasMotion = hasNumbers('t', 'activity');

export const readEpochs = minutesReader<NightEpoch>(
  (value): value is NightEpoch => hasMotion(value) && 'state' in value && 'stage' in value,
  (t, [stage = 0, activity = 0, peakActivity = 0]) => {
    const known = STAGES[stage] ?? 'awake';
    const state = known === 'awake' ? 'awake' : 'sleep';
    return { t, activity, samples: SAMPLES_FOR_A_PEAK, peakActivity, state, stage: known };
  },
);

export const readRhythm = minutesReader<AcousticRhythmWindow>(
  hasNumbers('startT', 'endT', 'cyclesPerMinute', 'confidence'),
  (startT, [tenths = 0, twentieths = 0]) => ({
    startT,
    endT: startT + EPOCH_MS,
    cyclesPerMinute: tenths / 10,
    confidence: twentieths / 20,
  }),
);
