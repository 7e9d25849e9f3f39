import { nightModule } from '../night-module';
import { recordingWith } from './recording';
import type { Recorder } from './types';

export const recorder: Recorder = {
  async start({ sampleRate, bitRate, maxFileBytes }) {
    const module = await nightModule.load();
    if (!module?.startRecordingAsync) throw new Error('This build cannot record');
    const address = await module.startRecordingAsync(sampleRate, bitRate, maxFileBytes);
    const { recording, endByItself } = recordingWith({
      address,
      isRecording: () => true,
      async finish() {
        ending?.remove();
        await module.stopRecordingAsync?.();
      },
    });
    const ending = module.addListener?.('onRecordingEnded', endByItself);
    return recording;
  },
};
