// @vitest-environment jsdom
import { act, renderHook, waitFor } from '@testing-library/react';
import { expect, test } from 'vitest';
import { useAsyncData } from './use-async-data';

/** Loads whatever day it is given; each day answers when the test says so. */
function loadDays(first: string) {
  const days = new Map<string, PromiseWithResolvers<string>>();
  const load = (day: string) => {
    const answer = Promise.withResolvers<string>();
    days.set(day, answer);
    return answer.promise;
  };
  const hook = renderHook(({ day }) => useAsyncData(() => load(day), [day]), {
    initialProps: { day: first },
  });
  return {
    ...hook,
    answer: (day: string) => act(async () => days.get(day)?.resolve(`the ${day}`)),
    fail: (day: string) => act(async () => days.get(day)?.reject('no network')),
  };
}

test('a late answer for a day that was left is dropped', async () => {
  const { result, rerender, answer } = loadDays('first');
  rerender({ day: 'second' });
  await answer('second');
  await answer('first');
  expect(result.current).toMatchObject({ data: 'the second', loading: false });
});

test('what was there stays while something new loads, and when that fails', async () => {
  const { result, rerender, answer, fail } = loadDays('first');
  await answer('first');
  rerender({ day: 'second' });
  expect(result.current).toMatchObject({ data: 'the first', loading: true, error: null });
  await fail('second');
  expect(result.current).toMatchObject({ data: 'the first', loading: false });
  expect(result.current.error?.message).toBe('no network');
  act(() => result.current.reload());
  await answer('second');
  expect(result.current).toMatchObject({ data: 'the second', error: null });
});

test('a loader that fails before it begins is a failure like any other', async () => {
  const { result } = renderHook(() =>
    useAsyncData((): Promise<never> => {
      throw new RangeError('no such day');
    }, []),
  );
  await waitFor(() => expect(result.current.error?.message).toBe('no such day'));
});
