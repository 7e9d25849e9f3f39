import type { RecordingFormat } from '@/platform/recorder/types';

const MIB = 1_048_576;

export const MAX_NIGHT_AUDIO_FILE_BYTES = 96 * MIB;

/** Of one owner. */
export const MAX_SAVED_NIGHT_AUDIO_BYTES = 160_000_000;

/** Enough for a voice; a whole night takes no more room than some pictures. */
export const NIGHT_RECORDING_OPTIONS: RecordingFormat = {
  sampleRate: 16_000,
  bitRate: 16_000,
  maxFileBytes: MAX_NIGHT_AUDIO_FILE_BYTES,
};

/** How large a recording of so many hours becomes; the rate is in bits a second. */
export const estimatedAudioBytes = (
  hours: number,
  bitRate = NIGHT_RECORDING_OPTIONS.bitRate,
): number => Math.ceil((Math.max(0, hours) * 3600 * bitRate) / 8);
