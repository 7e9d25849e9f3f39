import { expect, test } from 'vitest';
import { BEDTIME, minute } from '@/testing/nights';
import { readEpochs, readRhythm } from './stored-minutes';

test('expands the runs of equal minutes that an earlier version stored', () => {
  const runs = [
    [0, 2, 1, 0, 0],
    [60_000, 1, 0, 30, 0],
    [0, 1, 3, 2, 25],
  ];
  const motion = { samples: 5, activity: 0, peakActivity: 0 };
  expect(readEpochs({ startT: BEDTIME, runs })).toEqual([
    { ...motion, t: BEDTIME, state: 'sleep', stage: 'light' },
    { ...motion, t: minute(1), state: 'sleep', stage: 'light' },
    { ...motion, t: minute(3), state: 'awake', stage: 'awake', activity: 30 },
    { ...motion, t: minute(4), state: 'sleep', stage: 'rem', activity: 2, peakActivity: 25 },
  ]);
  expect(readRhythm({ startT: BEDTIME, runs: [[0, 1, 150, 17]] })).toEqual([
    { startT: BEDTIME, endT: minute(1), cyclesPerMinute: 15, confidence: 0.85 },
  ]);
});
