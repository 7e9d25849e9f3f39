import type { RecordingFormat } from '@/platform/recorder/types';

const MIB = 1_048_576;

export const MAX_NIGHT_AUDIO_FILE_BYTES = 96 * MIB;

/** Of one owner. */
export const MAX_SAVED_NIGHT_AUDIO_BYTES = 160_000_000;

/** Enough for a voice; a whole night takes no more room than some pictures. */
export const NIGHT_RECORDING_FORMAT: RecordingFormat = {
  sampleRate: 16_000,
  bitRate: 16_000,
  maxFileBytes: MAX_NIGHT_AUDIO_FILE_BYTES,
};
