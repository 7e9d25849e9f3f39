/*
 * Feeds a single detector one run of readings, so that the expectations build on the pull left by
 * earlier ones.
 */
import { expect, test } from 'vitest';
import { peakDetector } from './motion-peaks';

test('a turn is felt however the phone lies, and lying still in a new way is not', () => {
  const peakOf = peakDetector();
  const onItsBack = { x: 0, y: 0, z: 1 };
  const onItsSide = { x: 1, y: 0, z: 0 };
  expect(peakOf(0, onItsBack)).toBe(0);
  expect(peakOf(250, onItsBack)).toBe(0);
  expect(peakOf(500, onItsSide)).toBeCloseTo(0.8 * Math.SQRT2);
  // A reading that is not finite leaves the pull untouched, so 750 can be given again.
  expect(peakOf(750, { ...onItsSide, x: Number.NaN })).toBe(0);
  for (let t = 750; t < 10_000; t += 250) peakOf(t, onItsSide);
  expect(peakOf(10_000, onItsSide)).toBeLessThan(0.001);

  expect(peakOf(15_000, onItsBack)).toBe(0);
  expect(peakOf(14_000, onItsSide)).toBe(0);
});
