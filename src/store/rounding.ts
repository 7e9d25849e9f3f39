/** Rounds half up, also below zero: -2.5 becomes -2. */
export function roundTo(value: number, decimals: number): number {
  const scale = 10 ** decimals;
  return Math.round(value * scale) / scale;
}
