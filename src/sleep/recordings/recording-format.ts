const MIB = 1_048_576;

/** In bits a second: enough for a voice, and a night takes no more room than some pictures. */
export const NIGHT_AUDIO_BIT_RATE = 16_000;

export const MAX_NIGHT_AUDIO_FILE_BYTES = 96 * MIB;

/** Of one owner. */
export const MAX_SAVED_NIGHT_AUDIO_BYTES = 160_000_000;
