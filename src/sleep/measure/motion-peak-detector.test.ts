/*
 * Feeds the detector readings 250 ms apart, then jumps in time that must discard the old gravity.
 */
import { expect, test } from 'vitest';
import { MotionPeakDetector } from './motion-peak-detector';

const onItsBack = { x: 0, y: 0, z: 1 };
const onItsSide = { x: 1, y: 0, z: 0 };

test('detects a turn in any position, and no movement once the phone lies still again', () => {
  const peaks = new MotionPeakDetector();
  expect(peaks.add(0, onItsBack)).toBe(0);
  expect(peaks.add(250, onItsBack)).toBe(0);
  // The weight is 250 / 1250 = 0.2, so gravity moves to (0.2, 0, 0.8) and the reading is 0.8 away
  // on two axes.
  expect(peaks.add(500, onItsSide)).toBeCloseTo(0.8 * Math.SQRT2);
  expect(peaks.add(750, { ...onItsSide, x: Number.NaN })).toBe(0);
  for (let t = 750; t < 10_000; t += 250) peaks.add(t, onItsSide);
  expect(peaks.add(10_000, onItsSide)).toBeLessThan(0.001);
});

test('starts anew after a pause, and when the clock was set back', () => {
  const peaks = new MotionPeakDetector();
  peaks.add(10_000, onItsSide);
  expect(peaks.add(15_000, onItsBack)).toBe(0);
  expect(peaks.add(14_000, onItsSide)).toBe(0);
});
