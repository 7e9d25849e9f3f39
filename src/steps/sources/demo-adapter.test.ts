/*
 * Pins the demo readings to exact values, so a change to the hash, the generator or the walk
 * shares shows up here.
 */
import { describe, expect, test } from 'vitest';
import { DemoHealthAdapter } from './demo-adapter';

describe('the demo source', () => {
  const read = (metric: 'steps' | 'sleepMinutes') =>
    new DemoHealthAdapter().readRange({
      ownerId: 'demo-user',
      metric,
      from: '2025-01-01',
      to: '2025-01-01',
      timeZone: 'Asia/Jerusalem',
    });

  test('returns the same steps for a day each time', async () => {
    const steps = await read('steps');
    expect(steps.map(({ value }) => value)).toEqual([2076, 2372, 1483]);
    // Jerusalem is at UTC+2 in January, so the walks at 7, 12 and 17 start at 5, 10 and 15 UTC.
    expect(steps.map(({ startAt }) => startAt)).toEqual([
      '2025-01-01T05:00:00.000Z',
      '2025-01-01T10:00:00.000Z',
      '2025-01-01T15:00:00.000Z',
    ]);
  });

  test('starts the sleep on the evening before', async () => {
    expect(await read('sleepMinutes')).toMatchObject([
      { id: 'demo-sleep-2025-01-01', startAt: '2024-12-31T20:30:00.000Z', unit: 'min' },
    ]);
  });
});
