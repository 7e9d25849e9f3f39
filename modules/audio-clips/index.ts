import { requireOptionalNativeModule } from 'expo';

/** Reads and cuts recordings while the application sleeps or works. Callers check every answer. */
export type AudioClips = {
  /**
   * Cuts one clip for each pair of start and end, in ms since the recording began. The answer is
   * their addresses in the same order, in the documents folder "ovra-night-clips".
   */
  extractAsync(address: string, startsMs: number[], endsMs: number[]): Promise<unknown>;
  /**
   * How loud a stretch of at most half an hour is: pairs of a time in ms since the recording began
   * and dB from -90 to 0, ten of them a second, in one flat list.
   */
  meterAsync(address: string, fromMs: number, toMs: number): Promise<unknown>;
  /** In ms. */
  durationAsync(address: string): Promise<unknown>;
};

/** Null in a build without the module. */
export const loadAudioClips = () => requireOptionalNativeModule<AudioClips>('OvraAudioClips');
