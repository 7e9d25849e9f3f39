// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import { setFocused } from '@/testing/router';
import { useAsyncData } from './use-async-data';
import { useFocusCount } from './use-focus-count';

afterEach(() => setFocused(true));

test('what the phone knows is read once for each time somebody comes to look', async () => {
  const read = vi.fn(async () => 'granted');
  const { rerender } = renderHook(() => useAsyncData(read, [], [useFocusCount()]));
  const look = (inFront: boolean) =>
    act(async () => {
      setFocused(inFront);
      rerender();
    });
  await look(true);
  expect(read).toHaveBeenCalledTimes(1);

  await look(false);
  expect(read).toHaveBeenCalledTimes(1);
  await look(true);
  expect(read).toHaveBeenCalledTimes(2);

  await act(async () => {
    window.pretendPhone?.application.leave();
    window.pretendPhone?.application.open();
  });
  expect(read).toHaveBeenCalledTimes(3);
});

test('the first look at a screen that was made before is a focusCount of its own', () => {
  setFocused(false);
  const { result, rerender } = renderHook(useFocusCount);
  const made = result.current;
  setFocused(true);
  rerender();
  expect(result.current).not.toBe(made);
});
