import { audioClips } from '@/platform/audio-clips';
import { logFailure } from '@/platform/log-failure';
import { SleepOperationPool, waitForSleepOperation } from '@/sleep/operations';
import {
  AUDIO_ANALYSIS_BUDGET_MS,
  analyzeMeteredRecordingReport,
  completeEvents,
  LONGEST_RECORDING_MS,
  type RecordedNightReport,
} from './metered-recording';

/** Phones read through the recording of a whole night to tell its length. */
const AUDIO_METADATA_TIMEOUT_MS = 15_000;

const durationPool = new SleepOperationPool<unknown>(2);
const meteringPool = new SleepOperationPool<unknown>(1);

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

/** Reads the file again after the night. `deadline` is an instant in ms. */
export async function analyzeRecordedNightReport(
  recording: string | null,
  durationMs: number,
  deadline = Date.now() + AUDIO_ANALYSIS_BUDGET_MS,
): Promise<RecordedNightReport | null> {
  if (!recording) return null;
  const timeLeft = () => deadline - Date.now();
  const clips = await waitForSleepOperation(audioClips.load(), timeLeft()).catch(
    logFailure('loading the audio module'),
  );
  if (!clips) return null;
  const meter = (fromMs: number, toMs: number) =>
    meteringPool.run(
      `${recording}:${fromMs}:${toMs}`,
      () => clips.meterAsync(recording, fromMs, toMs),
      timeLeft(),
    );
  return analyzeMeteredRecordingReport(durationMs, meter, deadline);
}

/** Not used by a screen yet. */
export const analyzeRecordedNightSounds = async (
  ...recording: Parameters<typeof analyzeRecordedNightReport>
) => completeEvents(await analyzeRecordedNightReport(...recording));
