// @vitest-environment jsdom
import { act, renderHook, waitFor } from '@testing-library/react';
import { expect, test } from 'vitest';
import { MemoryStore } from '@/store/memory-store';
import { addSupplement } from '@/store/supplements';
import { TestApp } from '@/testing/app';
import { setFocused } from '@/testing/router';
import { useRoutine } from './use-routine';

test('after midnight today becomes the new day, and an earlier day stays until the next visit', async () => {
  const store = new MemoryStore();
  await addSupplement(store, 'owner-1', 'ברזל', 'daily');
  let today = '2026-12-30';
  const { result, rerender } = renderHook(useRoutine, {
    wrapper: ({ children }) => <TestApp app={{ store, today }}>{children}</TestApp>,
  });
  const shows = (day: string) => waitFor(() => expect(result.current.day?.date).toBe(day));
  const pressTaken = async () => {
    const [dose] = result.current.day?.doses ?? [];
    await act(async () => dose && result.current.record(dose, 'taken'));
  };
  await shows('2026-12-30');
  await pressTaken();
  expect(result.current.outcome?.success).toBeTruthy();

  today = '2026-12-31';
  rerender();
  // Until the new day is read, there are no buttons and no messages about the previous one.
  expect(result.current).toMatchObject({ day: null, loading: true, outcome: null });
  await shows('2026-12-31');
  await pressTaken();
  const logged = await store.all('supplement_log');
  expect(logged.map(({ date }) => date)).toEqual(['2026-12-30', '2026-12-31']);

  act(() => result.current.browse('2026-12-30'));
  await shows('2026-12-30');
  today = '2027-01-01';
  rerender();
  await shows('2026-12-30');

  setFocused(false);
  rerender();
  setFocused(true);
  rerender();
  await shows('2027-01-01');
});
