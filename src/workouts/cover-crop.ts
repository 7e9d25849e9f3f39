type Size = { width: number; height: number };

/**
 * Scales a picture to cover its frame, aligned to the top. Horizontally it works like a CSS object
 * position: the point at the fraction `focus` of the picture's width, from the left, lies at the
 * same fraction of the frame's width.
 */
export function coverCrop(frame: Size, aspectRatio: number, focus: number) {
  const width = Math.max(frame.width, frame.height * aspectRatio);
  return {
    width,
    height: width / aspectRatio,
    // Measured from the right, where a right-to-left layout starts.
    start: (frame.width - width) * (1 - focus),
  };
}
