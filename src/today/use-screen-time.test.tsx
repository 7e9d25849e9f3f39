// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import type { ScreenTimeDay } from '@/screen-time/screen-time-day';
import { TestApp } from '@/testing/app';
import { useScreenTime } from './use-screen-time';

const reads = vi.hoisted(() => new Map<string, (day: ScreenTimeDay) => void>());
vi.mock('@/screen-time/screen-time-day', () => ({
  getScreenTimeDay: (date: string) => new Promise((resolve) => reads.set(date, resolve)),
}));

const dayOf = (date: string): ScreenTimeDay => ({
  date,
  status: 'no-data',
  totalMinutes: null,
  source: null,
  hours: null,
  apps: [],
});
const answer = (date: string) => act(async () => reads.get(date)?.(dayOf(date)));

test('after midnight yesterday is cleared, and its late result ignored', async () => {
  let today = '2026-12-17';
  const { result, rerender } = renderHook(useScreenTime, {
    wrapper: ({ children }) => <TestApp app={{ today }}>{children}</TestApp>,
  });
  await answer('2026-12-17');
  expect(result.current).toEqual({ day: dayOf('2026-12-17'), reading: false });

  today = '2026-12-18';
  rerender();
  await answer('2026-12-17');
  expect(result.current).toEqual({ day: null, reading: true });

  await answer('2026-12-18');
  expect(result.current.day?.date).toBe('2026-12-18');
});
