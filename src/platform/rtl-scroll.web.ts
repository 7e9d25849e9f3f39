/** Browsers count from the start of a right-to-left row, with negative values. */
export const rtlScrollOffset = (distance: number, _size: { content: number; view: number }) =>
  -distance;
