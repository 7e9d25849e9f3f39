/*
 * Filters a sound sample by sample with a state-variable filter, which computes low, high and band
 * outputs together and returns the one asked for.
 */
import { RATE, type Samples } from './samples';

type Kind = 'low' | 'high' | 'band';

/** A low-pass, high-pass or band-pass filter. Its frequency may change over time. */
export function filtered(
  sound: Samples,
  kind: Kind,
  frequency: number | ((seconds: number) => number),
  width = 0.7,
): Samples {
  const frequencyAt = typeof frequency === 'number' ? () => frequency : frequency;
  // The filter's memory: each sample depends on the one before, so they must be processed in
  // order.
  let [low, band] = [0, 0];
  return sound.map((sample, index) => {
    // The tangent grows without bound towards half the sample rate, hence the cap at 0.45 of
    // `RATE`.
    const g = Math.tan((Math.PI * Math.min(frequencyAt(index / RATE), RATE * 0.45)) / RATE);
    // A larger `width` means less damping and so a narrower band.
    const k = 1 / width;
    const high = (sample - low - (g + k) * band) / (1 + g * (g + k));
    const nextBand = g * high + band;
    const nextLow = g * nextBand + low;
    band = g * high + nextBand;
    low = g * nextBand + nextLow;
    return { low: nextLow, high, band: nextBand * k }[kind];
  });
}
