import { audioClips } from '@/platform/audio-clips';
import { oneAtATime } from '@/platform/in-turn';
import { logFailure } from '@/platform/log-failure';
import { SleepOperationPool } from '@/sleep/operations';
import {
  analyzeMeteredRecordingReport,
  completeEvents,
  LONGEST_RECORDING_MS,
  type RecordedNightReport,
} from './metered-recording';

/** Phones read through the recording of a whole night to tell its length. */
const AUDIO_METADATA_TIMEOUT_MS = 15_000;

const durationPool = new SleepOperationPool<unknown>(2);
/** A repeated analysis waits until the phone has decoded what the earlier one asked for. */
const decoding = oneAtATime();

/** In ms; null if it cannot be read. */
export async function recordedAudioDuration(recording: string | null): Promise<number | null> {
  if (!recording) return null;
  const duration = await durationPool
    .run(
      recording,
      async () => (await audioClips.load())?.durationAsync(recording),
      AUDIO_METADATA_TIMEOUT_MS,
    )
    .catch(logFailure('reading the duration of a recording'));
  const isDuration =
    typeof duration === 'number' && duration > 0 && duration <= LONGEST_RECORDING_MS;
  return isDuration ? duration : null;
}

/** Reads the file again after the night. */
export async function analyzeRecordedNightReport(
  recording: string | null,
  durationMs: number,
): Promise<RecordedNightReport | null> {
  if (!recording) return null;
  const clips = await audioClips.load().catch(logFailure('loading the audio module'));
  if (!clips) return null;
  return analyzeMeteredRecordingReport(durationMs, (fromMs, toMs) =>
    decoding(() => clips.meterAsync(recording, fromMs, toMs)),
  );
}

/** Not used by a screen yet. */
export const analyzeRecordedNightSounds = async (
  ...recording: Parameters<typeof analyzeRecordedNightReport>
) => completeEvents(await analyzeRecordedNightReport(...recording));
