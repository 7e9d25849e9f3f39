// @vitest-environment jsdom
import { act, renderHook, waitFor } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import { MemoryStore } from '@/store/memory-store';
import { addSupplement } from '@/store/supplements';
import { TestApp } from '@/testing/app';
import { setFocused } from '@/testing/router';
import { dosesForDate } from '../doses';
import { useRoutine } from './use-routine';

afterEach(() => setFocused(true));

test('an earlier day stays after midnight, until the application is opened again', async () => {
  vi.setSystemTime('2026-12-31T12:00Z');
  const store = new MemoryStore();
  let today = '2026-12-31';
  const { result, rerender } = renderHook(useRoutine, {
    wrapper: ({ children }) => <TestApp app={{ store, today }}>{children}</TestApp>,
  });
  const shows = (day: string) => waitFor(() => expect(result.current.day?.date).toBe(day));
  const comeBack = (day: string) => {
    today = day;
    for (const inFront of [false, true]) {
      setFocused(inFront);
      rerender();
    }
  };
  await shows('2026-12-31');
  act(() => result.current.browse('2026-12-30'));
  await shows('2026-12-30');

  today = '2027-01-01';
  rerender();
  await shows('2026-12-30');
  comeBack('2027-01-01');
  await shows('2027-01-01');
});

test('refuses a press before the page has switched to the new day', async () => {
  vi.setSystemTime('2026-12-30T20:00Z');
  const store = new MemoryStore();
  await addSupplement(store, 'owner-1', 'ברזל', 'daily');
  let today = '2026-12-30';
  const { result, rerender } = renderHook(useRoutine, {
    wrapper: ({ children }) => <TestApp app={{ store, today }}>{children}</TestApp>,
  });
  await waitFor(() => expect(result.current.day?.date).toBe(today));

  vi.setSystemTime('2026-12-31T06:00Z');
  const { items, reminders, logs } = result.current.day ?? { items: [], reminders: [], logs: [] };
  const [dose] = dosesForDate(items, reminders, logs, today);
  await act(async () => dose && result.current.record(dose, 'taken'));
  expect(await store.all('supplement_log')).toEqual([]);
  expect(result.current.outcome?.failure).toBeTruthy();

  today = '2026-12-31';
  rerender();
  // Until the new day is read, there are no buttons and no messages about the previous one.
  expect(result.current).toMatchObject({ day: null, loading: true, outcome: null });
  await waitFor(() => expect(result.current.day?.date).toBe(today));
  await act(async () => dose && result.current.record(dose, 'taken'));
  expect(await store.all('supplement_log')).toMatchObject([{ date: today, status: 'taken' }]);
});
