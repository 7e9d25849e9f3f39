import { expect, test } from 'vitest';
import { buildEpochs, findGaps, missingMinutes } from './activity-epochs';

const samples = (t: number, count: number, magnitude: number, peakMagnitude?: number) =>
  Array.from({ length: count }, (_, index) => ({ t: t + index, magnitude, peakMagnitude }));

test('builds one epoch per minute, and none from fewer than five samples', () => {
  const epochs = buildEpochs([
    ...samples(120_500, 4, 0.6),
    ...samples(120_900, 1, 3, Number.NaN),
    ...samples(60_000, 5, -1, 0.3),
    ...samples(0, 4, 1),
  ]);

  expect(epochs).toEqual([
    { t: 60_000, activity: 0, samples: 5, peakActivity: 25 },
    { t: 120_000, activity: 60, samples: 5, peakActivity: 100 },
  ]);
});

test('finds each gap between epochs, and the total of missing minutes', () => {
  const epochs = [0, 1, 5, 7].map((minute) => ({ t: minute * 60_000, activity: 0 }));
  expect(findGaps(epochs)).toEqual([
    { fromT: 60_000, toT: 300_000, minutes: 3 },
    { fromT: 300_000, toT: 420_000, minutes: 1 },
  ]);
  expect([missingMinutes(epochs), missingMinutes([])]).toEqual([4, 0]);
});
