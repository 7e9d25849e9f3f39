export type Size = { width: number; height: number };

/**
 * The picture's proportions, with no side longer than that. Small pictures stay as they are. An upright
 * one may be that wide as long as it is no taller than `tallest`.
 */
export function sizeWithin(
  { width, height }: Size,
  longestSide: number,
  tallest = longestSide,
): Size {
  const isTooTall = (height * longestSide) / width > tallest;
  const scale = Math.min(1, longestSide / (isTooTall ? height : width));
  const scaled = (side: number) => Math.max(1, Math.round(side * scale));
  return { width: scaled(width), height: scaled(height) };
}
