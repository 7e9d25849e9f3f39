// @vitest-environment jsdom
import { act, renderHook, waitFor } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import { setFocused } from '@/testing/router';
import { useAsyncData } from './use-async-data';

afterEach(() => setFocused(true));

/** Loads the given day; each load stays pending until the test resolves or rejects it. */
function readDays(first: { day: string; version?: number }) {
  const readings: { day: string; answer: PromiseWithResolvers<{ of: string }> }[] = [];
  let drawn = 0;
  const hook = renderHook(
    ({ day, version = 0 }: { day: string; version?: number }) => {
      drawn += 1;
      const load = () => {
        const answer = Promise.withResolvers<{ of: string }>();
        readings.push({ day, answer });
        return answer.promise;
      };
      return useAsyncData(load, [day], { refreshOn: [version] });
    },
    { initialProps: first },
  );
  const latest = (day: string) => readings.findLast((reading) => reading.day === day)?.answer;
  return {
    ...hook,
    readings,
    drawn: () => drawn,
    answer: (day: string, of = `the ${day}`) => act(async () => latest(day)?.resolve({ of })),
    fail: (day: string) => act(async () => latest(day)?.reject('no network')),
  };
}

test('never shows the data of one day for another', async () => {
  const { result, rerender, answer } = readDays({ day: 'first' });
  await answer('first');
  rerender({ day: 'second' });
  expect(result.current).toMatchObject({ data: null, loading: true });
  rerender({ day: 'third' });
  await answer('third');
  await answer('second');
  expect(result.current).toMatchObject({ data: { of: 'the third' }, loading: false });
});

test('loads a day again after loading another one failed', async () => {
  const { result, rerender, answer, fail } = readDays({ day: 'first' });
  await answer('first');
  rerender({ day: 'second' });
  await fail('second');
  rerender({ day: 'first' });
  await answer('first', 'again');
  expect(result.current).toMatchObject({ data: { of: 'again' }, loading: false, error: null });
});

test('keeps the old data while it refreshes, and when that fails', async () => {
  const { result, rerender, answer, fail } = readDays({ day: 'first' });
  await answer('first');
  rerender({ day: 'first', version: 1 });
  expect(result.current).toMatchObject({ data: { of: 'the first' }, loading: false });
  await fail('first');
  expect(result.current).toMatchObject({ data: { of: 'the first' } });
  expect(result.current.error?.message).toBe('no network');

  act(() => result.current.reload());
  expect(result.current.loading).toBe(true);
  await answer('first', 'later');
  expect(result.current).toMatchObject({ data: { of: 'later' }, loading: false, error: null });
});

test('reads again on return to the application, but only after a failure', async () => {
  const { result, readings, answer, fail } = readDays({ day: 'first' });
  const comeBack = () =>
    act(async () => {
      window.pretendPhone?.application.leave();
      window.pretendPhone?.application.open();
    });
  await fail('first');
  await comeBack();
  expect(result.current).toMatchObject({ loading: false, error: { message: 'no network' } });
  await answer('first');
  expect(result.current).toMatchObject({ data: { of: 'the first' }, error: null });

  await comeBack();
  expect(readings).toHaveLength(2);
});

test('does not render when a refresh brings equal data', async () => {
  const { result, rerender, answer, drawn } = readDays({ day: 'first' });
  await answer('first');
  const { data } = result.current;
  rerender({ day: 'first', version: 1 });
  const before = drawn();
  await answer('first');
  expect(drawn()).toBe(before);
  expect(result.current.data).toBe(data);
});

test('loads nothing without focus, and on focus only when a dependency has changed', async () => {
  const { result, rerender, readings, answer } = readDays({ day: 'first' });
  await answer('first');
  const look = (inFront: boolean, version: number) => {
    setFocused(inFront);
    rerender({ day: 'first', version });
  };
  look(false, 0);
  look(true, 0);
  expect(readings).toHaveLength(1);

  look(false, 1);
  expect(readings).toHaveLength(1);
  look(true, 1);
  expect(readings).toHaveLength(2);
  await answer('first', 'later');
  expect(result.current.data).toEqual({ of: 'later' });
});

test('reports an error that the loader throws synchronously', async () => {
  const { result } = renderHook(() =>
    useAsyncData((): Promise<never> => {
      throw new RangeError('no such day');
    }, []),
  );
  await waitFor(() => expect(result.current.error?.message).toBe('no such day'));
});

test('uses the initial data only when the screen is mounted with focus', async () => {
  const load = vi.fn(async () => 'now');
  const open = (isFocused: boolean) => {
    setFocused(isFocused);
    const initialData = 'at the start';
    return renderHook((version) => useAsyncData(load, [], { refreshOn: [version], initialData }), {
      initialProps: 0,
    });
  };
  expect(open(true).result.current.data).toBe('at the start');
  const { result, rerender } = open(false);
  expect(load).not.toHaveBeenCalled();
  setFocused(true);
  rerender(1);
  await waitFor(() => expect(result.current.data).toBe('now'));
});
