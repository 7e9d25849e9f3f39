import { changeAudioMode } from '../player/audio-mode';
import { recordingWith } from './recording';
import type { Recorder } from './types';

const QUIETEST_DB = -90;

const allowRecording = (allowed: boolean) =>
  changeAudioMode({ allowsRecording: allowed, allowsBackgroundRecording: allowed });

export const recorder: Recorder = {
  async start({ sampleRate, bitRate, maxFileBytes }) {
    const { AudioModule } = await import('expo-audio');
    // The microphone reads the mode when it is made.
    await allowRecording(true);
    const microphone = new AudioModule.AudioRecorder({
      extension: '.m4a',
      isMeteringEnabled: true,
    });
    const release = () => {
      microphone.release();
      allowRecording(false).catch(() => undefined);
    };
    try {
      await microphone.prepareToRecordAsync({
        extension: '.m4a',
        sampleRate,
        bitRate,
        numberOfChannels: 1,
        isMeteringEnabled: true,
        android: { outputFormat: 'mpeg4', audioEncoder: 'aac', maxFileSize: maxFileBytes },
      });
      microphone.record();
    } catch (error) {
      release();
      throw error;
    }

    const { recording, endByItself } = recordingWith({
      address: microphone.uri ?? '',
      read(t) {
        const { isRecording, metering } = microphone.getStatus();
        if (metering === undefined) return { isRecording, readings: [] };
        return { isRecording, readings: [{ t, db: Math.min(0, Math.max(QUIETEST_DB, metering)) }] };
      },
      async finish() {
        await microphone.stop();
        release();
      },
    });
    microphone.addListener('recordingStatusUpdate', ({ isFinished }) => {
      if (isFinished) endByItself();
    });
    return recording;
  },
};
