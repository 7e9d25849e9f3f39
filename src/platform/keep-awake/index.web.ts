import type { KeepAwake } from './types';

/** A browser lets go by itself when another page is in front. */
export const keepAwake: KeepAwake = {
  hold() {
    const held = navigator.wakeLock?.request('screen').catch(() => undefined);
    return () => void held?.then((lock) => lock?.release()).catch(() => undefined);
  },
};
