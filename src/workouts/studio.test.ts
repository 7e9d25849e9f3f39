import { expect, test } from 'vitest';
import { coverCrop } from './cover-crop';
import { resolveStudioAppearance } from './studio-appearance';

test.each([
  { chosen: 'male', sex: 'female', own: true, shown: 'male' },
  { chosen: 'auto', sex: 'female', own: true, shown: 'female' },
  { chosen: undefined, sex: 'preferNotToSay', own: true, shown: 'neutral' },
  { chosen: 'male', sex: 'male', own: false, shown: 'neutral' },
])('chosen $chosen, profile $sex, own account $own: $shown', ({ chosen, sex, own, shown }) => {
  expect(resolveStudioAppearance(chosen, sex, own)).toBe(shown);
});

test.each([
  { frame: { width: 380, height: 148 }, crop: { width: 380, height: 380 / 1.5 } },
  { frame: { width: 200, height: 200 }, crop: { width: 300, height: 200 } },
])('a cover fills $frame', ({ frame, crop }) => {
  const laid = coverCrop(frame, 1.5, 0.7);

  expect(laid).toMatchObject(crop);
  const left = frame.width - laid.start - laid.width;
  expect(left + 0.7 * laid.width).toBeCloseTo(0.7 * frame.width);
});
