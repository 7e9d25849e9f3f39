import { EPOCH_MS } from './measure/activity-epochs';
import type { NightEpoch } from './measure/night-analysis';
import {
  hasObservedMovement,
  SAMPLES_FOR_A_PEAK,
  SUSTAINED_MOTION,
} from './measure/observed-motion';
import { listOf, withNumbers } from './readable-lists';
import type { AcousticRhythmWindow } from './sound/night-audio';

/**
 * A night has hundreds of minutes, most of them like the one before. They are stored as runs of
 * equal minutes in whole numbers, which takes a small part of the room. Earlier versions stored each
 * by itself.
 */
type StoredMinutes = { startT: number; runs: number[][] };

type Kind<Minute> = {
  isMinute(value: unknown): value is Minute;
  startOf(minute: Minute): number;
  /** What minutes of one run have in common. */
  toNumbers(minute: Minute): number[];
  fromNumbers(startT: number, numbers: number[]): Minute;
};

const isStored = (value: unknown): value is StoredMinutes =>
  withNumbers('startT')(value) &&
  'runs' in value &&
  Array.isArray(value.runs) &&
  value.runs.every((run) => Array.isArray(run) && run.every(Number.isInteger));

function minutesOf<Minute>(kind: Kind<Minute>) {
  return {
    /** A run begins with how long nothing was measured before it, in ms, and its number of minutes. */
    pack(minutes: readonly Minute[]): StoredMinutes | readonly Minute[] {
      const [first] = minutes;
      if (!first) return minutes;
      const startT = kind.startOf(first);
      const runs: number[][] = [];
      let endT = startT;
      let common = '';
      for (const minute of minutes) {
        const missing = kind.startOf(minute) - endT;
        const numbers = kind.toNumbers(minute);
        const run = runs.at(-1);
        // The clock was set back meanwhile.
        if (missing < 0) return minutes;
        if (run?.[1] && missing === 0 && common === String(numbers)) run[1] += 1;
        else runs.push([missing, 1, ...numbers]);
        common = String(numbers);
        endT = kind.startOf(minute) + EPOCH_MS;
      }
      return { startT, runs };
    },

    /** What cannot be read is left out; the rest of the night still counts. */
    unpack(stored: unknown): Minute[] {
      if (!isStored(stored)) return listOf(kind.isMinute).parse(stored);
      let t = stored.startT;
      return stored.runs.flatMap(([missing = 0, count = 0, ...numbers]) => {
        const startT = t + missing;
        t = startT + count * EPOCH_MS;
        return Array.from({ length: count }, (_, index) =>
          kind.fromNumbers(startT + index * EPOCH_MS, numbers),
        );
      });
    },
  };
}

const STAGES = ['awake', 'light', 'deep', 'rem'] as const;
const hasMotion = withNumbers('t', 'activity');

/** Rounded down: every limit to which a movement is held is a whole number. */
export const storedEpochs = minutesOf<NightEpoch>({
  isMinute: (value): value is NightEpoch =>
    hasMotion(value) && 'state' in value && 'stage' in value,
  startOf: ({ t }) => t,
  toNumbers(epoch) {
    const isPeak = epoch.activity < SUSTAINED_MOTION && hasObservedMovement(epoch);
    const peak = isPeak ? (epoch.peakActivity ?? 0) : 0;
    return [STAGES.indexOf(epoch.stage), Math.floor(epoch.activity), Math.floor(peak)];
  },
  fromNumbers(t, [stage = 0, activity = 0, peakActivity = 0]) {
    const known = STAGES[stage] ?? 'awake';
    const state = known === 'awake' ? 'awake' : 'sleep';
    return { t, activity, samples: SAMPLES_FOR_A_PEAK, peakActivity, state, stage: known };
  },
});

/** How sure it was is told in twentieths: the limit is one of them, and finer steps would part the runs. */
export const storedRhythm = minutesOf<AcousticRhythmWindow>({
  isMinute: withNumbers('startT', 'endT', 'cyclesPerMinute', 'confidence'),
  startOf: ({ startT }) => startT,
  toNumbers: ({ cyclesPerMinute, confidence }) => [
    Math.round(cyclesPerMinute * 10),
    Math.floor(confidence * 20),
  ],
  fromNumbers: (startT, [tenths = 0, twentieths = 0]) => ({
    startT,
    endT: startT + EPOCH_MS,
    cyclesPerMinute: tenths / 10,
    confidence: twentieths / 20,
  }),
});
