import { z } from 'zod';
import type { SleepNightRow } from '@/store/tables/sleep';
import { hasNumbers, lenientList } from './lenient-list';
import type { NightEpoch, SleepCycle } from './measure/night-analysis';
import type { AcousticRhythmWindow, NightAudioAnalysis } from './sound/night-audio';

/** A row of `sleep_night` with its JSON columns parsed. */
export type SleepNight = Omit<
  SleepNightRow,
  'epochs' | 'cycles' | 'acousticRhythmWindows' | 'audioAnalysis'
> & {
  epochs: NightEpoch[];
  cycles: SleepCycle[];
  acousticRhythmWindows: AcousticRhythmWindow[] | null;
  audioAnalysis: NightAudioAnalysis | null;
};

const hasMotion = hasNumbers('t', 'activity');

const epochs = lenientList<NightEpoch>(
  (value): value is NightEpoch => hasMotion(value) && 'state' in value && 'stage' in value,
);
const cycles = lenientList(hasNumbers('startT', 'endT', 'minutes'));
const rhythm = lenientList(hasNumbers('startT', 'endT', 'cyclesPerMinute', 'confidence'));

const audioAnalysis = z
  .object({
    status: z.enum(['complete', 'partial', 'unavailable']),
    analyzedRanges: z.array(z.object({ startT: z.number(), endT: z.number() })),
    totalKnownMinutes: z.number(),
  })
  .nullable()
  .catch(null);

/** Unreadable parts are dropped. */
export function toSleepNight(row: SleepNightRow): SleepNight {
  return {
    ...row,
    epochs: epochs.parse(row.epochs),
    cycles: cycles.parse(row.cycles),
    acousticRhythmWindows: rhythm.nullable().parse(row.acousticRhythmWindows),
    audioAnalysis: audioAnalysis.parse(row.audioAnalysis),
  };
}
