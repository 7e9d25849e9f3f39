// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import { setFocused } from '@/testing/router';
import { useAsyncData } from './use-async-data';
import { useFocusCount } from './use-focus-count';

afterEach(() => setFocused(true));

test('reloads on each focus, and when the application returns to the foreground', async () => {
  const read = vi.fn(async () => 'granted');
  const { rerender } = renderHook(() => useAsyncData(read, [], { refreshOn: [useFocusCount()] }));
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

test('changes when a screen that was mounted in the background is first focused', () => {
  setFocused(false);
  const { result, rerender } = renderHook(useFocusCount);
  const whenMounted = result.current;
  setFocused(true);
  rerender();
  expect(result.current).not.toBe(whenMounted);
});
