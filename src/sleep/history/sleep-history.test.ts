import { describe, expect, test } from 'vitest';
import { BELIEVABLE, minute, night } from '@/testing/nights';
import {
  hasUsableSleepEstimate,
  usableNightEfficiencyPercent,
} from '../measure/stored-night-assessment';
import type { SleepNight } from '../to-sleep-night';
import { nightCoverageBuckets } from './history-summary';
import { loadDeferredSleepHistory } from './sleep-history';

const at = (minutes: number) => new Date(minute(minutes)).toISOString();

const stored: SleepNight = {
  id: 'night',
  ownerId: 'dana',
  date: '2026-02-02',
  inBedAt: at(0),
  asleepAt: at(10),
  wokeAt: at(470),
  timeInBedMinutes: 480,
  asleepMinutes: 420,
  sleepLatencyMinutes: 10,
  awakenings: 1,
  awakeAfterOnsetMinutes: 5,
  efficiencyPercent: 90,
  minutesLight: 300,
  minutesDeep: 100,
  minutesRem: 20,
  minutesAwake: 60,
  cycleCount: 4,
  epochs: night(480, BELIEVABLE).map((epoch) => ({ ...epoch, state: 'sleep', stage: 'light' })),
  cycles: [],
  acousticRhythmWindows: null,
  audioAnalysis: null,
  source: 'sensor',
  timezone: 'Asia/Jerusalem',
  createdAt: at(480),
  updatedAt: at(480),
  revision: 1,
};

describe('the estimate of a stored night', () => {
  test.each([
    { when: 'it was measured well', changes: {}, efficiency: 90 },
    { when: 'more was slept than measured', changes: { efficiencyPercent: 104 }, efficiency: 100 },
    { when: 'no efficiency is known', changes: { efficiencyPercent: null }, efficiency: null },
  ])('tells the efficiency $efficiency when $when', ({ changes, efficiency }) => {
    expect(usableNightEfficiencyPercent({ ...stored, ...changes })).toBe(efficiency);
  });

  test.each([
    { when: 'nothing was measured', changes: { epochs: [] } },
    { when: 'no sleep began', changes: { asleepAt: null } },
    { when: 'it has no minute of sleep', changes: { asleepMinutes: 0 } },
    { when: 'sleep began as it ended', changes: { asleepAt: at(480) } },
    { when: 'its bedtime cannot be read', changes: { inBedAt: '' } },
  ])('is not to be used when $when', ({ changes }) => {
    const changed = { ...stored, ...changes };

    expect(hasUsableSleepEstimate(changed)).toBe(false);
    expect(usableNightEfficiencyPercent(changed)).toBeNull();
  });
});

describe('the history', () => {
  const today = '2026-03-02';
  const on = (date: string, changes: Partial<SleepNight> = {}) => ({ ...stored, date, ...changes });
  const record = (nights: SleepNight[], period: 7 | 30 = 7) => ({
    ownerId: 'dana',
    nights,
    sounds: [],
    audioDates: [],
    today,
    period,
  });

  test('averages each figure over the nights of the period that have it', async () => {
    const history = await loadDeferredSleepHistory({
      ...record([
        on('2026-02-23'),
        on('2026-02-24'),
        on('2026-02-25', { asleepMinutes: 450, sleepLatencyMinutes: null }),
        on('2026-02-26', { asleepMinutes: 451, sleepLatencyMinutes: 21 }),
        // Only half of the tracked time is measured, which is too little for a sleep estimate.
        on('2026-02-27', { timeInBedMinutes: 960 }),
        on('2026-02-28', { timeInBedMinutes: 1441 }),
        on('2026-03-01', { ownerId: 'noa' }),
      ]),
      sounds: [60, 61, 62].map((minutes) => ({
        ownerId: 'dana',
        date: '2026-02-24',
        kind: 'snore',
        startAt: at(minutes),
        endAt: at(minutes + 0.1),
        confidence: 0.9,
      })),
      audioDates: ['2026-02-24', '2026-02-24', '2026-02-23'],
    });

    expect(history).toMatchObject({
      historySummary: {
        recordedNights: 5,
        analyzableNights: 3,
        averageSleepMinutes: 440,
        averageLatencyMinutes: 16,
        averageCycles: 4,
      },
      observedHistory: {
        averageTrackingMinutes: 600,
        averageMovementMinutes: 3,
        measuredCoveragePercent: 80,
        audioNights: 1,
      },
      combinedRestHistory: { restNights: 1, averageRestMinutes: 440 },
    });
  });

  test('a week has a bar for each day, the newest first', async () => {
    const nights = [
      on(today, { asleepMinutes: 435 }),
      on('2026-02-28', { timeInBedMinutes: 1441 }),
      on('2026-02-24', { asleepMinutes: 441 }),
    ];
    const history = await loadDeferredSleepHistory(record(nights));

    expect(history?.sleepTrend.map((bar) => [bar.key, bar.averageHours])).toEqual([
      ['2026-03-02', 7.3],
      ['2026-03-01', null],
      ['2026-02-28', null],
      ['2026-02-27', null],
      ['2026-02-26', null],
      ['2026-02-25', null],
      ['2026-02-24', 7.4],
    ]);
    expect(history?.trackingTrend.map((bar) => bar.averageTrackingHours)).toEqual([
      8,
      ...Array(5).fill(null),
      8,
    ]);
  });

  test('a month has a bar for each week, and one for the two days before', async () => {
    const nights = [on('2026-02-01'), on('2026-02-02'), on('2026-02-03', { asleepMinutes: 480 })];
    const history = await loadDeferredSleepHistory(record(nights, 30));

    expect(
      history?.sleepTrend.map(({ from, to, averageHours }) => [from, to, averageHours]),
    ).toEqual([
      ['2026-02-24', '2026-03-02', null],
      ['2026-02-17', '2026-02-23', null],
      ['2026-02-10', '2026-02-16', null],
      ['2026-02-03', '2026-02-09', 8],
      ['2026-02-01', '2026-02-02', 7],
    ]);
  });

  test('yields to the UI before each night, and stops there when it is aborted', async () => {
    const nights = [on(today), on('2026-03-01'), on('2026-02-28')];
    const turnsUntilAbort = async (abortAt: number) => {
      let turns = 0;
      const work = new AbortController();
      if (abortAt === 0) work.abort();
      const history = await loadDeferredSleepHistory(record(nights), {
        signal: work.signal,
        yieldToUi: async () => {
          turns += 1;
          if (turns === abortAt) work.abort();
        },
      });
      return { turns, isDone: history !== null };
    };

    expect(await turnsUntilAbort(9)).toEqual({ turns: 4, isDone: true });
    expect(await turnsUntilAbort(4)).toEqual({ turns: 4, isDone: false });
    expect(await turnsUntilAbort(2)).toEqual({ turns: 2, isDone: false });
    expect(await turnsUntilAbort(0)).toEqual({ turns: 0, isDone: false });
  });
});

test.each([
  { span: [0, 4], count: 4, buckets: [1, 0, 1, 0] },
  { span: [0, 4], count: 2, buckets: [0.5, 0.5] },
  { span: [0.5, 2.5], count: 1, buckets: [0.5] },
  { span: [4, 0], count: 2, buckets: [0, 0] },
  { span: [0, 4], count: 0, buckets: [0.5] },
])('of $span, in $count parts, $buckets was measured', ({ span, count, buckets }) => {
  const [start = 0, end = 0] = span.map((minute) => minute * 60_000);
  const epochs = [0, 2, 2].map((minute) => ({ t: minute * 60_000 }));
  expect(nightCoverageBuckets(epochs, start, end, count)).toEqual(buckets);
});
