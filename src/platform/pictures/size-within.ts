export type Size = { width: number; height: number };

/**
 * Scales a size down until no side is longer than `longestSide`. With `tallest`, a portrait picture may
 * be `longestSide` wide if its height does not exceed `tallest`. Never scales up.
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
