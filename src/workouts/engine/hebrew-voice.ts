import type { Voice } from '@/platform/speech/types';

/** "iw" is what Hebrew was called before. */
const HEBREW = /^(he|iw)([-_]|$)/i;

/** The best of the phone's voices for Hebrew: one that needs no connection, then a natural one. */
export function selectHebrewVoice(voices: readonly Voice[]): Voice | null {
  const worth = ({ isLocal, isEnhanced }: Voice) => (isLocal ? 2 : 0) + (isEnhanced ? 1 : 0);
  const [best] = voices
    .filter(({ language }) => HEBREW.test(language))
    .sort((one, other) => worth(other) - worth(one));
  return best ?? null;
}
