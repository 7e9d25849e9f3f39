import { nightModule } from '../night-module';
import { recordingWith } from './recording';
import type { LoudnessReading, Recorder } from './types';

function toReadings(heard: readonly number[]): LoudnessReading[] {
  const readings: LoudnessReading[] = [];
  for (let at = 0; at + 1 < heard.length; at += 2) {
    readings.push({ t: heard[at] ?? 0, db: heard[at + 1] ?? 0 });
  }
  return readings;
}

export const recorder: Recorder = {
  async start({ sampleRate, bitRate, maxFileBytes }) {
    const module = await nightModule.load();
    if (!module) throw new Error('This build cannot record');
    const address = await module.startRecordingAsync(sampleRate, bitRate, maxFileBytes);
    const { recording, endByItself } = recordingWith({
      address,
      isRecording: () => true,
      takeLoudness: () => toReadings(module.takeLoudness()),
      async finish() {
        ending.remove();
        await module.stopRecordingAsync();
      },
    });
    const ending = module.addListener('onRecordingEnded', endByItself);
    return recording;
  },
};
