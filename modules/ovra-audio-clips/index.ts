import { requireOptionalNativeModule } from 'expo';

/** Reads and cuts audio files on a background thread. Callers validate the results. */
export type AudioClips = {
  /**
   * Cuts one clip for each pair of start and end, in ms since the start of the recording. Resolves to
   * their addresses in the same order. They are written to the documents folder "ovra-night-clips".
   */
  extractAsync(address: string, startsMs: number[], endsMs: number[]): Promise<unknown>;
  /**
   * The loudness of at most half an hour, ten readings a second: pairs of ms since the start of the
   * recording and dB from -90 to 0, in one flat list.
   */
  meterAsync(address: string, fromMs: number, toMs: number): Promise<unknown>;
  /** In ms. */
  durationAsync(address: string): Promise<unknown>;
};

/** Null in a build without the module. */
export const loadAudioClips = () => requireOptionalNativeModule<AudioClips>('OvraAudioClips');
