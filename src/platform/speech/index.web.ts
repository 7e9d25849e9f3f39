/*
 * Speaks through the browser's speechSynthesis. `voices` waits for the list to load and translates
 * it, `speak` builds an utterance from a chosen voice, and `stop` cancels whatever is queued or
 * spoken.
 */
import type { SpeechDriver } from './types';

const TIMEOUT_MS = 1000;

/** The first call of `getVoices` returns nothing, and starts loading the voices. */
async function findVoices(): Promise<SpeechSynthesisVoice[]> {
  const loaded = speechSynthesis.getVoices();
  if (loaded.length > 0) return loaded;
  // Whichever comes first ends the wait, the event or one second. It never rejects, so a browser
  // without voices yields an empty list.
  await new Promise<unknown>((resolve) => {
    speechSynthesis.addEventListener('voiceschanged', resolve, { once: true });
    setTimeout(resolve, TIMEOUT_MS);
  });
  return speechSynthesis.getVoices();
}

// Keeps a reference: an utterance that is garbage collected never fires `onend`.
let utterance: SpeechSynthesisUtterance | null = null;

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
    utterance = new SpeechSynthesisUtterance(text);
    // The voice is looked up again by its id. If it is gone, null leaves the choice to the
    // browser, guided by `lang`.
    utterance.voice =
      speechSynthesis.getVoices().find(({ voiceURI }) => voiceURI === voice.id) ?? null;
    utterance.lang = voice.language;
    utterance.rate = rate;
    utterance.pitch = pitch;
    utterance.onstart = onStart;
    utterance.onend = onDone;
    // Cancelling also ends an utterance with an error event, which must not be reported as a
    // failure.
    utterance.onerror = ({ error }) => {
      if (error !== 'canceled' && error !== 'interrupted') onError();
    };
    speechSynthesis.speak(utterance);
  },
  async stop() {
    if ('speechSynthesis' in window) speechSynthesis.cancel();
  },
};
