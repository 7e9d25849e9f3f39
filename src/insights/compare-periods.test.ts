import { expect, test } from 'vitest';
import type { SleepEntryRow } from '@/store/tables/sleep';
import { compareInsightPeriods } from './compare-periods';
import { insightSleepDays } from './insight-days';
import { currentInsightSnapshot, insightPeriods } from './periods';
import { stepGoalEvidence } from './step-goal-evidence';

const daysOf = (values: (number | null)[]) =>
  values.map((value, index) => ({ date: `2026-03-0${index + 1}`, value }));

test.each([
  {
    today: '2026-03-15',
    size: 7,
    current: ['2026-03-08', '2026-03-14'],
    previous: ['2026-03-01', '2026-03-07'],
  },
  {
    today: '2026-03-01',
    size: 30,
    current: ['2026-01-30', '2026-02-28'],
    previous: ['2025-12-31', '2026-01-29'],
  },
] as const)('on $today the last $size complete days end yesterday', (expected) => {
  const { currentDays, previousDays } = insightPeriods(expected.today, expected.size);
  expect([currentDays.length, previousDays.length]).toEqual([expected.size, expected.size]);
  expect([currentDays[0], currentDays.at(-1)]).toEqual(expected.current);
  expect([previousDays[0], previousDays.at(-1)]).toEqual(expected.previous);
});

test.each([
  {
    when: 'a day with 0 steps counts, a day without data does not',
    current: [0, 6000, 3000, null],
    previous: [1000, 2000, 3000],
    is: { currentAverage: 3000, currentCount: 3, direction: 'more', absoluteChange: 1000 },
  },
  {
    when: 'two days are not enough for a comparison',
    current: [5, 5, 5, 5, 5],
    previous: [4, 6, null],
    is: { currentAverage: 5, previousAverage: 5, direction: 'insufficient', absoluteChange: null },
  },
  {
    when: 'averages that differ only after rounding are equal',
    current: [100, 101, 100.8],
    previous: [100, 101, 100.2],
    is: { currentAverage: 101, previousAverage: 100, direction: 'same', absoluteChange: 0 },
  },
  {
    when: 'an increase of half a step is rounded up',
    current: [11, 11, 10, 10],
    previous: [10, 10, 10],
    is: { direction: 'more', absoluteChange: 1 },
  },
  {
    when: 'a decrease of half a step is rounded to none',
    current: [10, 10, 9, 9],
    previous: [10, 10, 10],
    is: { direction: 'same', absoluteChange: 0 },
  },
])('$when', ({ current, previous, is }) => {
  expect(compareInsightPeriods(daysOf(current), daysOf(previous))).toMatchObject(is);
});

test.each([
  { goal: 10_000, goalDays: 2 },
  { goal: 0, goalDays: null },
])('with a goal of $goal, $goalDays days reached it', ({ goal, goalDays }) => {
  const days = daysOf([8000, null, 12_000, 12_000]);
  expect(stepGoalEvidence(days, goal)).toEqual({
    measuredDays: 3,
    goalDays,
    mostActiveDay: { date: '2026-03-03', value: 12_000 },
  });
});

const date = '2026-02-02';
const entry = (source: string, minutes: number | null, hour: number) =>
  ({
    ownerId: 'dana',
    date,
    source,
    durationMinutes: minutes,
    createdAt: `2026-02-02T${hour}:00:00.000Z`,
  }) as SleepEntryRow;

const measured = {
  ownerId: 'dana',
  date,
  timeInBedMinutes: 480,
  asleepMinutes: 420,
  isUsable: true,
};

test.each([
  {
    when: 'a health source adds an entry after a manual one',
    entries: [entry('manual', 400, 10), entry('health-connect', 500, 11)],
    nights: [],
    value: 400,
  },
  {
    when: 'there are two manual entries',
    entries: [entry('manual', 400, 11), entry('manual', 390, 10), entry('health-connect', 500, 9)],
    nights: [],
    value: 400,
  },
  {
    when: 'the latest entries are invalid',
    entries: [entry('manual', 400, 10), entry('manual', 1441, 11), entry('manual', null, 12)],
    nights: [],
    value: 400,
  },
  {
    when: 'the phone measured the night',
    entries: [entry('manual', 400, 10)],
    nights: [measured],
    value: 420,
  },
  {
    when: 'the measured night is not usable',
    entries: [entry('manual', 400, 10)],
    nights: [{ ...measured, isUsable: false }],
    value: 400,
  },
  {
    when: 'the sleep exceeds the time in bed',
    entries: [],
    nights: [{ ...measured, asleepMinutes: 481 }],
    value: null,
  },
  {
    when: 'it belongs to another owner',
    entries: [{ ...entry('manual', 400, 10), ownerId: 'noa' }],
    nights: [{ ...measured, ownerId: 'noa' }],
    value: null,
  },
])('a night has $value minutes when $when', ({ entries, nights, value }) => {
  expect(insightSleepDays('dana', [date], entries, nights)).toMatchObject([{ date, value }]);
});

test('a snapshot is current only for its owner, time zone, day and period', () => {
  const key = { ownerId: 'dana', timeZone: 'Asia/Jerusalem', today: date, windowSize: 7 } as const;
  const loaded = { ...key, days: [date] };
  expect(currentInsightSnapshot(loaded, key)).toBe(loaded);
  const others = [
    { ownerId: 'noa' },
    { timeZone: 'Europe/Paris' },
    { today: '2026-02-03' },
    { windowSize: 30 as const },
  ];
  for (const other of others)
    expect(currentInsightSnapshot(loaded, { ...key, ...other })).toBe(null);
  expect(currentInsightSnapshot(null, key)).toBe(null);
});
