import type { RowScroll } from './types';

/** A browser counts from where the row begins, and down towards the left. */
export const rowScroll: RowScroll = { offset: (distance) => -distance };
