import type { SpeechDriver } from './types';

const ANSWER_MS = 3000;

// To load it wakes the phone's speech service: only for people who listen.
let loading: Promise<typeof import('expo-speech')> | null = null;

const load = () => {
  loading ??= import('expo-speech');
  return loading;
};

function noAnswer(): Promise<never> {
  return new Promise((_, reject) => {
    setTimeout(() => reject(new Error('The phone does not speak')), ANSWER_MS);
  });
}

export const speech: SpeechDriver = {
  async voices() {
    const { getAvailableVoicesAsync, VoiceQuality } = await load();
    const voices = await Promise.race([getAvailableVoicesAsync(), noAnswer()]);
    return voices.map(({ identifier, language, quality }) => ({
      id: identifier,
      language,
      // Android tells the two apart by the voice's name alone.
      isLocal: !identifier.endsWith('-network'),
      isEnhanced: quality === VoiceQuality.Enhanced,
    }));
  },
  speak(text, { voice, ...options }) {
    load()
      // The phone takes a language without its country.
      .then(({ speak }) =>
        speak(text, { ...options, voice: voice.id, language: voice.language.slice(0, 2) }),
      )
      .catch(options.onError);
  },
  async stop() {
    await (await loading)?.stop();
  },
};
