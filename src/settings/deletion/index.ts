import type { Deletion } from './types';

/** Null while this version deletes nothing: then no screen offers it. */
export const deletion: Deletion | null = null;
