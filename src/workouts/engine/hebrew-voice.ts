import type { Voice } from '@/platform/speech/types';

/** "iw" is the former code for Hebrew. */
const HEBREW = /^(he|iw)([-_]|$)/i;

/** The best Hebrew voice: local voices come before network voices, then enhanced before plain. */
export function selectHebrewVoice(voices: readonly Voice[]): Voice | null {
  const rank = ({ isLocal, isEnhanced }: Voice) => (isLocal ? 2 : 0) + (isEnhanced ? 1 : 0);
  const [best] = voices
    .filter(({ language }) => HEBREW.test(language))
    .sort((one, other) => rank(other) - rank(one));
  return best ?? null;
}
