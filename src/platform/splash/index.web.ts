import type { Splash } from './types';

/** A page has none: its own background shows until something is drawn. */
export const splash: Splash = { keep: () => undefined, hide: () => undefined };
