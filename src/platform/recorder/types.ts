export type RecordingFormat = {
  /** In Hz. */
  sampleRate: number;
  /** In bits a second. */
  bitRate: number;
  /** The recording ends by itself before its file is larger. */
  maxFileBytes: number;
};

/** How loud it was: ms since the recording began, and dB from -90 to 0. */
export type LoudnessReading = { t: number; db: number };

export type RecordingStatus = {
  isRecording: boolean;
  durationMs: number;
  /** What was heard since the last look: one reading, when somebody looks ten times a second. */
  readings: LoudnessReading[];
};

export type Recording = {
  /** Where its file lies, which is whole once the recording has stopped. */
  address: string;
  status(): RecordingStatus;
  /**
   * Told when it ends without being stopped, as when its file is full or the person stops it in the
   * phone's own notice. Returns a function that stops listening.
   */
  onEnd(listener: () => void): () => void;
  /** Gives the address once the file is whole. A failed stop may be tried again. */
  stop(): Promise<string>;
};

export type Recorder = {
  /**
   * Records on while the screen is off or another application is in front. Fails without the
   * permission "microphone". The file lies in the cache folder "Audio".
   */
  start(format: RecordingFormat): Promise<Recording>;
};
