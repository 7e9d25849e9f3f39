/** One loudness reading of the microphone: ms since its recording began, and dB from -90 to 0. */
export type SoundFrame = { t: number; db: number };

/** Times are in ms since the recording began. */
export type NightSoundEvent = {
  kind: 'snore' | 'speech' | 'noise';
  startT: number;
  endT: number;
  peakDb: number;
  confidence: number;
};

/** A minute with a steady breathing rhythm. */
export type AcousticRhythmWindow = {
  startT: number;
  endT: number;
  cyclesPerMinute: number;
  confidence: number;
};

/** How much of the night's recordings was analyzed; ranges are instants in ms. */
export type NightAudioAnalysis = {
  status: 'complete' | 'partial' | 'unavailable';
  analyzedRanges: { startT: number; endT: number }[];
  totalKnownMinutes: number;
};
