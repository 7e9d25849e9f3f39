/** Times are in ms since the recording began. */
export type ReadableRecording = {
  durationMs: number;
  cut(fromMs: number, toMs: number): Blob;
  /** Tells the dB for any time between the two. */
  loudness(fromMs: number, toMs: number): Promise<(t: number) => number>;
};
