type Size = { width: number; height: number };

/**
 * Lays a picture over its whole frame, from the top edge on. What is too wide is cut off so that the
 * point at `focus` of the picture's width, counted from the left, stands at the same part of the
 * frame's.
 */
export function coverCrop(frame: Size, proportion: number, focus: number) {
  const width = Math.max(frame.width, frame.height * proportion);
  return {
    width,
    height: width / proportion,
    // Pages begin at the right.
    start: (frame.width - width) * (1 - focus),
  };
}
