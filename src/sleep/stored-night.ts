import { z } from 'zod';
import type { SleepNightRow } from '@/store/tables/sleep';
import { hasNumbers, lenientList } from './lenient-list';
import type { NightEpoch, SleepCycle } from './measure/night-analysis';
import type { AcousticRhythmWindow, NightAudioAnalysis } from './sound/night-audio';
import { readEpochs, readRhythm } from './stored-minutes';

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

const cycles = lenientList(hasNumbers('startT', 'endT', 'minutes'));

const audioAnalysis = z
  .object({
    status: z.enum(['complete', 'partial', 'unavailable']),
    analyzedRanges: z.array(z.object({ startT: z.number(), endT: z.number() })),
    totalKnownMinutes: z.number(),
  })
  .nullable()
  .catch(null);

export function toSleepNight(row: SleepNightRow): SleepNight {
  const { acousticRhythmWindows: rhythm } = row;
  return {
    ...row,
    epochs: readEpochs(row.epochs),
    cycles: cycles.parse(row.cycles),
    acousticRhythmWindows: rhythm === null ? null : readRhythm(rhythm),
    audioAnalysis: audioAnalysis.parse(row.audioAnalysis),
  };
}
