import { describe, expect, test } from 'vitest';
import type { BodyMeasurementRow } from '@/store/tables/weight';
import {
  buildWeightTimeline,
  summarizeWeightTrend,
  type WeightPoint,
  type WeightTrend,
  weightDateKey,
  weightPointsInPeriod,
} from './weight-timeline';
import { parseWeightInput } from './weight-unit';

const zone = 'Asia/Jerusalem';

test.each([
  [' 72,5 ', 72.5],
  ['72.55', 72.55],
  ['500', 500],
  ['72.555', null],
  ['500.01', null],
  ['0.5', null],
  ['-70', null],
  ['7e1', null],
  ['1,2,3', null],
  ['', null],
])('"%s" is a weight of %s', (text, weight) => {
  expect(parseWeightInput(text)).toBe(weight);
});

test.each([
  ['2026-02-28', '2026-02-28'],
  ['2026-02-30', null],
  ['2026-12-17T22:30:00.000Z', '2026-12-18'],
  ['some other day', null],
])('%s was measured on %s', (text, day) => {
  expect(weightDateKey(text, zone)).toBe(day);
});

const row = (measuredAt: string, value: number, given: Partial<BodyMeasurementRow> = {}) => ({
  id: `${measuredAt} ${value}`,
  ownerId: 'dana',
  kind: 'weight',
  unit: 'kg',
  value,
  measuredAt,
  note: null,
  revision: 1,
  ...given,
});

describe('the timeline', () => {
  const weightsOf = (points: WeightPoint[]) => points.map(({ date, valueKg }) => [date, valueKg]);

  test("has a day's last weight, or the profile's if it is of that day", () => {
    const profile = { ownerId: 'dana', weightKg: 70, weightMeasuredAt: '2026-12-18' };
    const rows = [
      row('2026-12-18', 71),
      row('2026-12-17T16:00:00.000Z', 72),
      row('2026-12-17T05:00:00.000Z', 73),
    ];
    const points = buildWeightTimeline(rows, 'dana', profile, zone);
    expect(weightsOf(points)).toEqual([
      ['2026-12-17', 72],
      ['2026-12-18', 70],
    ]);
    expect(points[1]?.id).toBe('profile-dana-2026-12-18');
  });

  test('leaves out other owners, units and kinds, and invalid values', () => {
    const rows = [
      row('2026-12-17', 72, { ownerId: 'yossi' }),
      row('2026-12-17', 72, { unit: 'lb' }),
      row('2026-12-17', 72, { kind: 'waist' }),
      row('2026-12-17', 900),
      row('2026-02-30', 72),
    ];
    const profile = { ownerId: 'yossi', weightKg: 70, weightMeasuredAt: '2026-12-18' };
    expect(buildWeightTimeline(rows, 'dana', profile, zone)).toEqual([]);
  });
});

const points = (weights: Record<string, number>) =>
  Object.entries(weights).map(([date, valueKg]) => ({ id: date, date, valueKg }));

test('a period of 30 days includes its end, and nothing after it', () => {
  const all = points({ '2026-11-17': 1, '2026-11-18': 2, '2026-12-17': 3, '2026-12-18': 4 });
  const daysIn = (period: number | 'all') =>
    weightPointsInPeriod(all, '2026-12-17', period).map(({ valueKg }) => valueKg);
  expect(daysIn(30)).toEqual([2, 3]);
  expect(daysIn('all')).toEqual([1, 2, 3]);
});

test.each<{ when: string; weights: Record<string, number>; trend: WeightTrend }>([
  {
    when: 'three weights over two weeks',
    weights: { '2026-12-01': 80, '2026-12-08': 79.5, '2026-12-15': 78.6 },
    trend: { changeKg: -1.4, weeklyKg: -0.7, spanDays: 14, measurements: 3 },
  },
  {
    when: 'only two weights',
    weights: { '2026-12-01': 80, '2026-12-15': 78.6 },
    trend: { changeKg: -1.4, weeklyKg: null, spanDays: 14, measurements: 2 },
  },
  {
    when: 'a day less than two weeks',
    weights: { '2026-12-01': 80, '2026-12-08': 79.5, '2026-12-14': 79.75 },
    trend: { changeKg: -0.2, weeklyKg: null, spanDays: 13, measurements: 3 },
  },
  {
    when: 'one weight',
    weights: { '2026-12-01': 80 },
    trend: { changeKg: null, weeklyKg: null, spanDays: 0, measurements: 1 },
  },
])('the trend of $when', ({ weights, trend }) => {
  expect(summarizeWeightTrend(points(weights))).toEqual(trend);
});
