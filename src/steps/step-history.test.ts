import { describe, expect, test } from 'vitest';
import { addDays } from '@/store/days';
import type { DailyStepsEntry } from '@/store/health-samples';
import {
  currentStepGoalStreak,
  stepHistoryOwner,
  summarizeStepHistory,
  summarizeStepWeeks,
} from './step-history';

const TUESDAY = '2026-03-03';

/** One value for each day up to `TUESDAY`; null for a day without an entry. */
function historyOf(values: (number | null)[]) {
  const totals = new Map<string, DailyStepsEntry>();
  values.forEach((value, index) => {
    const date = addDays(TUESDAY, index - values.length + 1);
    const lastSyncAt = `${date}T10:00:00.000Z`;
    if (value !== null) {
      totals.set(date, { value, sources: ['שעון', ' ', 'שעון'], skipped: 0, lastSyncAt });
    }
  });
  return summarizeStepHistory(totals, TUESDAY, values.length, 5000);
}

describe('the summary of a period', () => {
  test('leaves days without a measurement out of the average', () => {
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

  test('accepts a measured zero and drops impossible counts', () => {
    expect(historyOf([1234.5, -3, 0])).toMatchObject({ measuredDays: 1, total: 0, average: 0 });
    expect(historyOf([null, null])).toMatchObject({ total: null, average: null, best: null });
  });

  test('takes the later of two equal best days', () => {
    expect(historyOf([9000, 9000, 100]).best?.date).toBe('2026-03-02');
  });

  test('splits the days into weeks from Sunday, newest first', () => {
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
  { when: 'today is still open', days: [1, 5000, 6000, 7000, 10], streak: 3 },
  { when: 'today is reached as well', days: [1, 5000, 6000, 7000, 5000], streak: 4 },
  { when: 'today has no value yet', days: [5000, null], streak: 1 },
  { when: 'yesterday was not measured', days: [5000, null, 5000], streak: 1 },
  { when: 'every day of the period is reached', days: [5000, 5000], streak: 2 },
])('a streak of $streak when $when', ({ days, streak }) => {
  expect(currentStepGoalStreak(historyOf(days), TUESDAY, 5000)).toBe(streak);
  expect(currentStepGoalStreak(historyOf(days), TUESDAY, 0)).toBe(0);
  expect(currentStepGoalStreak(historyOf(days), '2026-03-04', 5000)).toBe(0);
});

const dana = {
  ready: true,
  status: 'signedIn',
  ownerId: 'dana',
  accountOwnerId: 'dana',
  profileOwnerId: 'dana',
} as const;
test.each([
  { when: 'account and profile match', state: dana, owner: 'dana' },
  { when: 'the record is still loading', state: { ...dana, ready: false }, owner: null },
  { when: 'signed out', state: { ...dana, status: 'signedOut' as const }, owner: null },
  { when: 'another account is signed in', state: { ...dana, accountOwnerId: 'noa' }, owner: null },
  { when: 'there is no profile yet', state: { ...dana, profileOwnerId: undefined }, owner: null },
])('shows the history of $owner when $when', ({ state, owner }) => {
  expect(stepHistoryOwner(state)).toBe(owner);
});
