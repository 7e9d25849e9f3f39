import type { BackButton } from './types';

/** The browser's own button leads through the pages that were open, and asks nobody. */
export const backButton: BackButton = { subscribe: () => () => undefined };
