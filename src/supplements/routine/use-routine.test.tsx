// @vitest-environment jsdom
import { act, renderHook, waitFor } from '@testing-library/react';
import { afterEach, expect, test } from 'vitest';
import { MemoryStore } from '@/store/memory-store';
import { TestApp } from '@/testing/app';
import { setFocused } from '@/testing/router';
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
