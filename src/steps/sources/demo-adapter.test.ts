import { expect, test } from 'vitest';
import { DemoHealthAdapter } from './demo-adapter';

test('the demo source invents the same day each time', async () => {
  const steps = await new DemoHealthAdapter().readRange({
    ownerId: 'demo-user',
    from: '2025-01-01',
    to: '2025-01-01',
    timeZone: 'Asia/Jerusalem',
  });
  expect(steps.map(({ value }) => value)).toEqual([2076, 2372, 1483]);
  expect(steps.map(({ startAt }) => startAt)).toEqual([
    '2025-01-01T05:00:00.000Z',
    '2025-01-01T10:00:00.000Z',
    '2025-01-01T15:00:00.000Z',
  ]);
});
