import type { RecordingFormat } from '@/platform/recorder/types';

const MIB = 1_048_576;

export const MAX_NIGHT_AUDIO_FILE_BYTES = 96 * MIB;

/** For all recordings of one owner. */
export const MAX_SAVED_NIGHT_AUDIO_BYTES = 160_000_000;

/** In bits a second: enough for speech, at 7 MB an hour. */
const NIGHT_AUDIO_BIT_RATE = 16_000;

export const NIGHT_RECORDING_OPTIONS: RecordingFormat = {
  sampleRate: 16_000,
  bitRate: NIGHT_AUDIO_BIT_RATE,
  maxFileBytes: MAX_NIGHT_AUDIO_FILE_BYTES,
};

/** Not used by a screen yet. */
export const estimatedAudioBytes = (hours: number, bitRate = NIGHT_AUDIO_BIT_RATE): number =>
  Math.ceil((Math.max(0, hours) * 3600 * bitRate) / 8);
