/*
 * Starts a recording in the night module, and wraps it in an object that can take its loudness and
 * finish it.
 */
import { nightModule } from '../night-module';
import { createRecording } from './recording';
import type { LoudnessReading, Recorder } from './types';

/** The module returns pairs of time and dB in one flat list. */
function toReadings(pairs: readonly number[]): LoudnessReading[] {
  const readings: LoudnessReading[] = [];
  // `[0, -60, 100, -42]` gives two readings. A last number without a partner is dropped.
  for (let at = 0; at + 1 < pairs.length; at += 2) {
    readings.push({ t: pairs[at] ?? 0, db: pairs[at + 1] ?? 0 });
  }
  return readings;
}

export const recorder: Recorder = {
  async start({ sampleRate, bitRate, maxFileBytes }) {
    const module = await nightModule.load();
    if (!module) throw new Error('This build cannot record');
    const address = await module.startRecordingAsync(sampleRate, bitRate, maxFileBytes);
    const { recording, handleEnd } = createRecording({
      address,
      isRecording: () => true,
      takeLoudness: () => toReadings(module.takeLoudness()),
      async finish() {
        // `ending` is assigned further down, so `finish` must not run before that. The listener
        // goes first, so that it does not hear of an end caused by this stop.
        ending.remove();
        await module.stopRecordingAsync();
      },
    });
    const ending = module.addListener('onRecordingEnded', handleEnd);
    return recording;
  },
};
