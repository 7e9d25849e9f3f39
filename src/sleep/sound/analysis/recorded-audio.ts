import { audioClips } from '@/platform/audio-clips';
import type { AudioClips } from '@/platform/audio-clips/types';
import { files } from '@/platform/files';
import { oneAtATime } from '@/platform/in-turn';
import { logFailure } from '@/platform/log-failure';
import { SleepOperationPool } from '@/sleep/operations';
import {
  deleteNightRecordingFile,
  loudnessAddress,
  nightRecordingFileSize,
} from '../recording-files';
import {
  AUDIO_ANALYSIS_CHUNK_MS,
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

/**
 * Decoding a night takes minutes, in which the application may be closed again and again: each half hour
 * is kept until `forgetLoudness`.
 */
async function meterOnce(clips: AudioClips, recording: string, fromMs: number, toMs: number) {
  const address = loudnessAddress(recording, fromMs);
  // There is none yet, or only a part was written.
  const kept = await files
    .readText(address)
    .then(JSON.parse)
    .catch(() => null);
  if (kept) return kept;
  const loudness = await decoding(() => clips.meterAsync(recording, fromMs, toMs));
  // The recording may have been deleted meanwhile, as with its account.
  if (await nightRecordingFileSize(recording)) {
    await files
      .writeText(address, JSON.stringify(loudness))
      .catch(logFailure('keeping the loudness of a recording'));
  }
  return loudness;
}

/** For a recording whose analysis is over. */
export async function forgetLoudness(recording: string): Promise<void> {
  for (let fromMs = 0; fromMs < LONGEST_RECORDING_MS; fromMs += AUDIO_ANALYSIS_CHUNK_MS) {
    await deleteNightRecordingFile(loudnessAddress(recording, fromMs));
  }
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
    meterOnce(clips, recording, fromMs, toMs),
  );
}

/** Not used by a screen yet. */
export const analyzeRecordedNightSounds = async (
  ...recording: Parameters<typeof analyzeRecordedNightReport>
) => completeEvents(await analyzeRecordedNightReport(...recording));
