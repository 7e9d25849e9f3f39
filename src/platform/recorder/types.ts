export type RecordingFormat = {
  /** In Hz. */
  sampleRate: number;
  /** In bits a second. */
  bitRate: number;
  /** The recording ends before its file exceeds this size. */
  maxFileBytes: number;
};

/** `t` is in ms since the recording began, `db` from -90 to 0. */
export type LoudnessReading = { t: number; db: number };

export type Recording = {
  /** The address of the file. On a phone the file stays playable if the process dies. */
  address: string;
  status(): { isRecording: boolean; durationMs: number };
  /**
   * The readings since the last call, ten for each second. One call returns a few minutes at most: call
   * again until the list is empty. Works after the end too.
   */
  takeLoudness(): LoudnessReading[];
  /**
   * Called when it ends without `stop`, such as at the largest file size or from the phone's recording
   * notification. Returns the unsubscriber.
   */
  onEnd(listener: () => void): () => void;
  /** Resolves with the address once the file is complete. Can be retried after a failure. */
  stop(): Promise<string>;
};

export type Recorder = {
  /**
   * Goes on in the background and with the screen off. Rejects without the permission "microphone". The
   * file is in the cache folder "Audio".
   */
  start(format: RecordingFormat): Promise<Recording>;
};
