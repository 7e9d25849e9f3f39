import type { ReduceMotion } from './types';

// Not react-native-web's: it confuses its listeners, and reports true where it cannot ask.
const query = () => window.matchMedia?.('(prefers-reduced-motion: reduce)');

export const reduceMotion: ReduceMotion = {
  isEnabled: async () => query()?.matches ?? false,
  subscribe: (listener) => {
    const wish = query();
    const onChange = (event: MediaQueryListEvent) => listener(event.matches);
    wish?.addEventListener('change', onChange);
    return () => wish?.removeEventListener('change', onChange);
  },
};
