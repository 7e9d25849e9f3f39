import { expect, test } from 'vitest';
import { coverCrop } from './cover-crop';
import { resolveStudioAppearance } from './studio-appearance';

test.each([
  { chosen: 'male', sex: 'female', isOwnAccount: true, appearance: 'male' },
  { chosen: 'auto', sex: 'female', isOwnAccount: true, appearance: 'female' },
  { chosen: undefined, sex: 'preferNotToSay', isOwnAccount: true, appearance: 'neutral' },
  { chosen: 'male', sex: 'male', isOwnAccount: false, appearance: 'neutral' },
])('chosen $chosen, profile $sex, own account $isOwnAccount: $appearance', (row) => {
  const { chosen, sex, isOwnAccount, appearance } = row;
  expect(resolveStudioAppearance(chosen, sex, isOwnAccount)).toBe(appearance);
});

test.each([
  { frame: { width: 380, height: 148 }, size: { width: 380, height: 380 / 1.5 } },
  { frame: { width: 200, height: 200 }, size: { width: 300, height: 200 } },
])('the cover fills $frame and keeps its focus in place', ({ frame, size }) => {
  const crop = coverCrop(frame, 1.5, 0.7);

  expect(crop).toMatchObject(size);
  const left = frame.width - crop.start - crop.width;
  expect(left + 0.7 * crop.width).toBeCloseTo(0.7 * frame.width);
});
