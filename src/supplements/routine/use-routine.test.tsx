// @vitest-environment jsdom
import { act, renderHook, waitFor } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import { supplementRemindersKey } from '@/store/keys';
import { MemoryStore } from '@/store/memory-store';
import { logSupplement } from '@/store/supplement-logs';
import { TestApp } from '@/testing/app';
import { setFocused } from '@/testing/router';
import { dosesForDate } from '../doses';
import { useRoutine } from './use-routine';

afterEach(() => setFocused(true));

test('whoever looked at an earlier day begins the next one with today', async () => {
  const store = new MemoryStore();
  let today = '2026-12-31';
  const { result, rerender } = renderHook(useRoutine, {
    wrapper: ({ children }) => <TestApp app={{ store, today }}>{children}</TestApp>,
  });
  const shows = (day: string) => waitFor(() => expect(result.current.day?.date).toBe(day));
  await shows('2026-12-31');
  act(() => result.current.browse('2026-12-30'));
  await shows('2026-12-30');

  today = '2027-01-01';
  rerender();
  await shows('2026-12-30');
  for (const inFront of [false, true]) {
    setFocused(inFront);
    rerender();
  }
  await shows('2027-01-01');
});

test('a dose from before it had an hour rings at that hour once its tick is taken back', async () => {
  const store = new MemoryStore();
  const ownerId = 'owner-1';
  const today = '2026-03-01';
  await store.upsert('supplement', {
    id: 'iron',
    ownerId,
    name: 'iron',
    timingKey: 'daily',
    active: 1,
    createdAt: '2026-02-01T08:00:00.000Z',
  });
  const reminder = {
    supplementId: 'iron',
    enabled: true,
    weekdays: [0, 1, 2, 3, 4, 5, 6],
    times: ['20:00'],
  };
  await store.upsert('app_meta', {
    key: supplementRemindersKey(ownerId),
    value: JSON.stringify([reminder]),
    updatedAt: '',
  });
  const dose = { ownerId, supplementId: 'iron', date: today, slot: 'daily' };
  await logSupplement(store, { ...dose, status: 'taken' });
  const planSupplementReminders = vi.fn(async () => 'scheduled' as const);
  const app = { store, today, planSupplementReminders };
  const { result } = renderHook(useRoutine, {
    wrapper: ({ children }) => <TestApp app={app}>{children}</TestApp>,
  });
  await waitFor(() => expect(result.current.day).not.toBeNull());
  const { items, reminders, logs, date } = result.current.day ?? expect.fail('No day was read');
  const [taken] = dosesForDate(items, reminders, logs, date, 'Asia/Jerusalem');
  await act(async () => taken && result.current.record(taken, null));
  expect(await store.count('supplement_log', {})).toBe(0);
  expect(planSupplementReminders).toHaveBeenCalledOnce();
});
