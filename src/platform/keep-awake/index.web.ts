import type { KeepAwake } from './types';

/** The browser releases the wake lock by itself when the page is hidden. */
export const keepAwake: KeepAwake = {
  hold() {
    const held = navigator.wakeLock?.request('screen').catch(() => undefined);
    return () => void held?.then((lock) => lock?.release()).catch(() => undefined);
  },
};
