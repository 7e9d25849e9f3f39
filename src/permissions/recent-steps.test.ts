import { expect, test } from 'vitest';
import { hasRecentHealthConnectSteps } from './recent-steps';

test('finds steps of Health Connect in the last seven days', () => {
  const now = new Date('2026-03-10T12:00:00.000Z');
  const row = { ownerId: 'dana', sourceId: 'health-connect', startAt: '2026-03-03T12:00:00.000Z' };
  const found = (change: object) =>
    hasRecentHealthConnectSteps([{ ...row, value: 10, ...change }], 'dana', now);
  expect(found({})).toBe(true);
  expect(found({ startAt: '2026-03-03T11:59:59.999Z' })).toBe(false);
  expect(found({ value: 0 })).toBe(false);
  expect(found({ ownerId: 'noa' })).toBe(false);
  expect(found({ sourceId: 'ovra.android.recording' })).toBe(false);
});
