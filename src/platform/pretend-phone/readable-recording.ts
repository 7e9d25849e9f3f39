/** Times are in ms since the recording began. */
export type ReadableRecording = {
  durationMs: number;
  cut(fromMs: number, toMs: number): Blob;
  /** Resolves with a function that returns the dB at a time within the range. */
  loudness(fromMs: number, toMs: number): Promise<(t: number) => number>;
};
