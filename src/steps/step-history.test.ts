import { describe, expect, test, vi } from 'vitest';
import { addDays } from '@/store/days';
import type { DailyStepsEntry } from '@/store/health-samples';
import { MemoryStore } from '@/store/memory-store';
import { importSamples } from '@/testing/samples';
import { readStepHistory, summarizeStepHistory, summarizeStepWeeks } from './step-history';
import type { HealthSample } from './types';

const TUESDAY = '2026-03-03';
const zone = 'Asia/Jerusalem';

const sampleOf = (date: string, value: number): HealthSample => ({
  ...{ id: date, ownerId: 'ada', metric: 'steps', sourceRecordId: date, value, unit: 'count' },
  source: { sourceId: 'watch', kind: 'watch', displayName: 'שעון', version: null },
  startAt: `${date}T08:00:00.000Z`,
  endAt: `${date}T09:00:00.000Z`,
  receivedAt: `${date}T10:00:00.000Z`,
  revision: 1,
});

/** One value a day, the last of them on the Tuesday; null is a day without an entry. */
function historyOf(values: (number | null)[], goal = 5000) {
  const totals = new Map<string, DailyStepsEntry>();
  values.forEach((value, index) => {
    const date = addDays(TUESDAY, index - values.length + 1);
    const lastSyncAt = `${date}T10:00:00.000Z`;
    if (value !== null) {
      totals.set(date, { value, sources: ['שעון', ' ', 'שעון'], skipped: 0, lastSyncAt });
    }
  });
  return summarizeStepHistory(totals, TUESDAY, values.length, goal);
}

describe('the summary of some days', () => {
  test('leaves days without a measurement out, and does not take them for zero', () => {
    const history = historyOf([null, 4000, null, 5000, 6000, null, null]);
    expect(history).toMatchObject({
      from: '2026-02-25',
      total: 15_000,
      average: 5000,
      measuredDays: 3,
      missingDays: 4,
      daysAtCurrentGoal: 2,
      sources: ['שעון'],
      latestSyncAt: '2026-03-01T10:00:00.000Z',
    });
  });

  test('knows a measured zero, and no number that cannot be a count', () => {
    expect(historyOf([1234.5, -3, 0])).toMatchObject({ measuredDays: 1, total: 0, average: 0 });
    expect(historyOf([null, null])).toMatchObject({ total: null, average: null, best: null });
  });

  test('takes the later of two equal best days', () => {
    expect(historyOf([9000, 9000, 100]).best?.date).toBe('2026-03-02');
  });

  test('cuts the days into weeks from Sunday, the newest first', () => {
    const weeks = summarizeStepWeeks(historyOf([1000, 2000, null, null, 5000, null, 7000]));
    expect(weeks).toMatchObject([
      {
        weekStart: '2026-03-01',
        to: TUESDAY,
        days: 3,
        partial: true,
        total: 12_000,
        average: 6000,
      },
      { from: '2026-02-25', to: '2026-02-28', days: 4, partial: true, total: 3000 },
    ]);
  });
});

test.each([
  { when: 'today is still open', days: [1, 5000, 6000, 7000, 10], streak: 3, reads: 1 },
  { when: 'today is reached as well', days: [1, 5000, 6000, 7000, 5000], streak: 4, reads: 1 },
  { when: 'today has no value yet', days: [5000, null], streak: 1, reads: 1 },
  { when: 'yesterday was not measured', days: [5000, null, 5000], streak: 1, reads: 1 },
  { when: 'it began long before', days: [1, ...Array(130).fill(5000)], streak: 130, reads: 4 },
])('a streak of $streak when $when', async ({ days, streak, reads }) => {
  const store = new MemoryStore();
  const walked = days.flatMap((value: number | null, index) => {
    const date = addDays(TUESDAY, index - days.length + 1);
    return value === null ? [] : sampleOf(date, value);
  });
  await importSamples(store, walked, zone);
  const reading = vi.spyOn(store, 'all');
  const { goalStreak } = await readStepHistory(store, 'ada', TUESDAY, 7, zone, 5000);
  expect(goalStreak).toBe(streak);
  expect(reading).toHaveBeenCalledTimes(reads);
});
