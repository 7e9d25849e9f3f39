import { expect, test } from 'vitest';
import { isDecided } from './league';

test.each([
  { told: '2026-03-03T20:00:00Z', isDecided: false },
  { told: '2026-03-03T22:00:00Z', isDecided: true },
])('an open Tuesday is missed when its phone spoke at $told: $isDecided', ({ told, ...gives }) => {
  const day = { date: '2026-03-03', timezone: 'Asia/Jerusalem', deviceUpdatedAt: told };
  expect(isDecided({ ...day, state: 'pending' })).toBe(gives.isDecided);
  expect(isDecided({ ...day, state: 'scored' })).toBe(true);
});
