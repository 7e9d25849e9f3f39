import { z } from 'zod';
import type { SleepNightRow } from '@/store/tables/sleep';
import type { NightEpoch, SleepCycle } from './measure/night-analysis';
import { withNumbers } from './readable-lists';
import type { AcousticRhythmWindow, NightAudioAnalysis } from './sound/night-audio';

/** A night as it is stored, with its lists readable. */
export type SleepNight = Omit<
  SleepNightRow,
  'epochs' | 'cycles' | 'acousticRhythmWindows' | 'audioAnalysis'
> & {
  epochs: NightEpoch[];
  cycles: SleepCycle[];
  acousticRhythmWindows: AcousticRhythmWindow[] | null;
  audioAnalysis: NightAudioAnalysis | null;
};

const hasMotion = withNumbers('t', 'activity');
const isCycle = withNumbers('startT', 'endT', 'minutes');
const isRhythmWindow = withNumbers('startT', 'endT', 'cyclesPerMinute', 'confidence');

const isNightEpoch = (value: unknown): value is NightEpoch =>
  hasMotion(value) && 'state' in value && 'stage' in value;

const listed = (value: unknown): unknown[] => (Array.isArray(value) ? value : []);

const audioAnalysis = z
  .object({
    status: z.enum(['complete', 'partial', 'unavailable']),
    analyzedRanges: z.array(z.object({ startT: z.number(), endT: z.number() })),
    totalKnownMinutes: z.number(),
  })
  .nullable()
  .catch(null);

/** What cannot be read is left out; the rest of the night still counts. */
function storedEpochs(epochs: SleepNightRow['epochs']): NightEpoch[] {
  return listed(epochs).filter(isNightEpoch);
}

export function toSleepNight(row: SleepNightRow): SleepNight {
  const windows = row.acousticRhythmWindows;
  return {
    ...row,
    epochs: storedEpochs(row.epochs),
    cycles: listed(row.cycles).filter(isCycle),
    acousticRhythmWindows: windows === null ? null : listed(windows).filter(isRhythmWindow),
    audioAnalysis: audioAnalysis.parse(row.audioAnalysis),
  };
}
