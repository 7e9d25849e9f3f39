import { loadSpeech } from '../../../modules/ovra-speech';
import type { SpeechDriver } from './types';

const TIMEOUT_MS = 3000;

function rejectAfterTimeout(): Promise<never> {
  return new Promise((_, reject) => {
    setTimeout(() => reject(new Error('speech-unavailable')), TIMEOUT_MS);
  });
}

let count = 0;
let stopListening = () => {};

export const speech: SpeechDriver = {
  voices: async () => Promise.race([loadSpeech().voicesAsync(), rejectAfterTimeout()]),
  speak(text, { voice, rate, pitch, onStart, onDone, onError }) {
    const module = loadSpeech();
    count += 1;
    const id = String(count);
    const reactions = { started: onStart, done: onDone, failed: onError };
    stopListening();
    const listening = module.addListener('onSpeech', ({ textId, state }) => {
      if (textId === id) reactions[state]();
    });
    stopListening = () => listening.remove();
    module.speakAsync(id, text, voice.id, rate, pitch).catch(onError);
  },
  stop: async () => loadSpeech().stopAsync(),
};
