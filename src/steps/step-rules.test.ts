import { describe, expect, test } from 'vitest';
import {
  hasRecentHealthConnectSteps,
  shouldUseAndroidPhoneFallback,
} from '@/permissions/step-source-fallback';
import { pickDailyWorkout } from '@/workouts/daily-workout';
import { DemoHealthAdapter } from './sources/demo-adapter';
import { resolveStepsTarget } from './steps-target';
import type { HealthStatus } from './types';

const goal = { domain: 'steps', status: 'ok', value: 9000, source: 'user' };
const standard = { value: 8000, personal: false, source: null };

test.each([
  { when: 'nothing is set', goals: [], target: standard },
  { when: 'the goal is too small', goals: [{ ...goal, value: 300 }], target: standard },
  { when: 'the goal is too large', goals: [{ ...goal, value: 60_000 }], target: standard },
  { when: 'the goal waits for review', goals: [{ ...goal, status: 'pending' }], target: standard },
  {
    when: 'a sound goal follows others',
    goals: [
      { ...goal, domain: 'water' },
      { ...goal, value: 60_000 },
      { ...goal, status: null },
    ],
    target: { value: 9000, personal: true, source: 'user' },
  },
])('the daily target is $target.value when $when', ({ goals, target }) => {
  expect(resolveStepsTarget(goals)).toEqual(target);
});

test('the planned workout stays for the day and changes with it', () => {
  const ids = ['a', 'b', 'c', 'd', 'e'];
  const days = ['2026-03-01', '2026-03-02', '2026-03-03', '2026-03-04', '2026-03-05'];
  const picks = days.map((day) => pickDailyWorkout(ids, 'dana', day));
  expect(picks).toEqual(days.map((day) => pickDailyWorkout(ids, 'dana', day)));
  expect(new Set(picks).size).toBeGreaterThan(1);
  expect(pickDailyWorkout([], 'dana', '2026-03-01')).toBeNull();
});

const missing: Omit<HealthStatus, 'noteKey'> = {
  adapterId: 'health-connect',
  isLiveConnection: false,
  availability: 'provider-not-installed',
  permissions: 'not-applicable',
  grantedMetrics: [],
  lastSyncAt: null,
};

test.each([
  { when: 'Health Connect is missing', note: 'providerMissing', eligible: true, answer: true },
  { when: 'reading only failed', note: 'error', eligible: true, answer: false },
  { when: 'the account is not ready', note: 'providerMissing', eligible: false, answer: false },
] as const)('the phone counts by itself ($answer) when $when', ({ note, eligible, answer }) => {
  const status: HealthStatus = { ...missing, noteKey: `health.status.${note}` };
  expect(shouldUseAndroidPhoneFallback(undefined, status, eligible)).toBe(answer);
  expect(shouldUseAndroidPhoneFallback('health-connect', status, eligible)).toBe(false);
});

test('a connected source without steps this week is noticed', () => {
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

describe('the demo source', () => {
  const read = (metric: 'steps' | 'sleepMinutes') =>
    new DemoHealthAdapter().readRange({
      ownerId: 'demo-user',
      metric,
      from: '2025-01-01',
      to: '2025-01-01',
      timeZone: 'Asia/Jerusalem',
    });

  test('invents the same day each time', async () => {
    const steps = await read('steps');
    expect(steps.map(({ value }) => value)).toEqual([2076, 2372, 1483]);
    expect(steps.map(({ startAt }) => startAt)).toEqual([
      '2025-01-01T05:00:00.000Z',
      '2025-01-01T10:00:00.000Z',
      '2025-01-01T15:00:00.000Z',
    ]);
  });

  test('sleeps from the evening before', async () => {
    expect(await read('sleepMinutes')).toMatchObject([
      { id: 'demo-sleep-2025-01-01', startAt: '2024-12-31T20:30:00.000Z', unit: 'min' },
    ]);
  });
});
