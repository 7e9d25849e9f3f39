import type { SpeechDriver } from './types';

const TIMEOUT_MS = 3000;

// Loaded on first use, since loading starts the phone's speech service.
let loading: Promise<typeof import('expo-speech')> | null = null;

const load = () => {
  loading ??= import('expo-speech');
  return loading;
};

function rejectAfterTimeout(): Promise<never> {
  return new Promise((_, reject) => {
    setTimeout(() => reject(new Error('speech-unavailable')), TIMEOUT_MS);
  });
}

export const speech: SpeechDriver = {
  async voices() {
    const { getAvailableVoicesAsync, VoiceQuality } = await load();
    const voices = await Promise.race([getAvailableVoicesAsync(), rejectAfterTimeout()]);
    return voices.map(({ identifier, language, quality }) => ({
      id: identifier,
      language,
      // Android marks voices that need a connection only by their name.
      isLocal: !identifier.endsWith('-network'),
      isEnhanced: quality === VoiceQuality.Enhanced,
    }));
  },
  speak(text, { voice, ...options }) {
    load()
      // expo-speech takes the language without a country.
      .then(({ speak }) =>
        speak(text, { ...options, voice: voice.id, language: voice.language.slice(0, 2) }),
      )
      .catch(options.onError);
  },
  async stop() {
    await (await loading)?.stop();
  },
};
