import type { SpeechDriver } from './types';

const ANSWER_MS = 1000;

/** A browser looks for its voices only when it is asked, and then says when it has some. */
async function findVoices(): Promise<SpeechSynthesisVoice[]> {
  const known = speechSynthesis.getVoices();
  if (known.length > 0) return known;
  await new Promise<unknown>((resolve) => {
    speechSynthesis.addEventListener('voiceschanged', resolve, { once: true });
    setTimeout(resolve, ANSWER_MS);
  });
  return speechSynthesis.getVoices();
}

// A text that nobody holds on to is said, but its end is never told.
let spoken: SpeechSynthesisUtterance | null = null;

export const speech: SpeechDriver = {
  async voices() {
    if (!('speechSynthesis' in window)) return [];
    const voices = await findVoices();
    return voices.map(({ voiceURI, lang, localService }) => ({
      id: voiceURI,
      language: lang,
      isLocal: localService,
      isEnhanced: false,
    }));
  },
  speak(text, { voice, rate, pitch, onStart, onDone, onError }) {
    spoken = new SpeechSynthesisUtterance(text);
    spoken.voice =
      speechSynthesis.getVoices().find(({ voiceURI }) => voiceURI === voice.id) ?? null;
    spoken.lang = voice.language;
    spoken.rate = rate;
    spoken.pitch = pitch;
    spoken.onstart = onStart;
    spoken.onend = onDone;
    spoken.onerror = ({ error }) => {
      if (error !== 'canceled' && error !== 'interrupted') onError();
    };
    speechSynthesis.speak(spoken);
  },
  async stop() {
    if ('speechSynthesis' in window) speechSynthesis.cancel();
  },
};
