import type { ReduceMotion } from './types';

// react-native-web's own version mixes up its listeners, and reports true without `matchMedia`.
const query = () => window.matchMedia?.('(prefers-reduced-motion: reduce)');

export const reduceMotion: ReduceMotion = {
  isEnabled: async () => query()?.matches ?? false,
  subscribe: (listener) => {
    const media = query();
    const onChange = (event: MediaQueryListEvent) => listener(event.matches);
    media?.addEventListener('change', onChange);
    return () => media?.removeEventListener('change', onChange);
  },
};
