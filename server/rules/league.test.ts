/*
 * Checks isDecided on both sides of midnight in Asia/Jerusalem, two hours ahead of UTC on this
 * date: 20:00Z is still Tuesday, 22:00Z is already Wednesday.
 */
import { expect, test } from 'vitest';
import { isDecided } from './league';

test.each([
  { uploadedAt: '2026-03-03T20:00:00Z', isDecided: false },
  { uploadedAt: '2026-03-03T22:00:00Z', isDecided: true },
])(
  'counts a pending Tuesday that was uploaded at $uploadedAt: $isDecided',
  ({ uploadedAt, ...expected }) => {
    const day = { date: '2026-03-03', timezone: 'Asia/Jerusalem', deviceUpdatedAt: uploadedAt };
    expect(isDecided({ ...day, state: 'pending' })).toBe(expected.isDecided);
    expect(isDecided({ ...day, state: 'scored' })).toBe(true);
  },
);
