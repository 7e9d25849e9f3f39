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

export type Recording = {
  /** Where its file lies. On a phone it has what was heard until then also when the process dies. */
  address: string;
  status(): { isRecording: boolean; durationMs: number };
  /**
   * How loud it was since the last call, ten times a second, but some minutes at most: whoever comes
   * back after hours calls again. Also what was heard last is told, after it has ended.
   */
  takeLoudness(): LoudnessReading[];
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
