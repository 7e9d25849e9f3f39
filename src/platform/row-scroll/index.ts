import type { RowScroll } from './types';

/** Android counts from the left, whichever way the row runs. */
export const rowScroll: RowScroll = {
  offset: (distance, { content, view }) => content - view - distance,
};
