// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react';
import { Activity, createElement, type PropsWithChildren } from 'react';
import { expect, test, vi } from 'vitest';
import { phone } from '@/testing/phone';
import { useAction } from './use-action';

test('ignores further calls while one is pending', async () => {
  const saved = Promise.withResolvers<string>();
  const save = vi.fn((_what: string) => saved.promise);
  const { result } = renderHook(() => useAction(save));

  act(() => {
    void result.current.run('soup');
    void result.current.run('bread');
  });
  expect(save).toHaveBeenCalledExactlyOnceWith('soup');
  expect(result.current.running).toEqual(['soup']);

  await act(async () => saved.resolve('done'));
  expect(result.current).toMatchObject({ running: null, result: 'done' });
  await act(() => result.current.run('bread'));
  expect(save).toHaveBeenCalledTimes(2);
});

test('keeps the failure until the next run', async () => {
  const save = vi.fn(async () => 'done').mockRejectedValueOnce(new Error('disk full'));
  const { result } = renderHook(() => useAction(save));
  await act(() => result.current.run());
  expect(result.current.failure?.message).toBe('disk full');
  await act(() => result.current.run());
  expect(result.current).toMatchObject({ failure: null, result: 'done' });
});

test('forgets the result when its tab is hidden', async () => {
  let mode: 'visible' | 'hidden' = 'visible';
  const wrapper = ({ children }: PropsWithChildren) => createElement(Activity, { mode, children });
  const { result, rerender } = renderHook(() => useAction(async () => 'done'), { wrapper });
  await act(() => result.current.run());
  expect(result.current.result).toBe('done');
  for (const next of ['hidden', 'visible'] as const) {
    mode = next;
    rerender();
  }
  expect(result.current.result).toBe(null);
});

test('keeps a failure that came while the application was left until it was seen', async () => {
  vi.useFakeTimers({ toFake: ['Date'] });
  const saved = Promise.withResolvers<string>();
  const { result } = renderHook(() => useAction(() => saved.promise));
  act(() => void result.current.run());
  phone().application.leave();
  await act(async () => saved.reject(new Error('offline')));
  vi.setSystemTime(Date.now() + 61_000);
  act(() => phone().application.open());
  expect(result.current.failure?.message).toBe('offline');

  phone().application.leave();
  vi.setSystemTime(Date.now() + 61_000);
  act(() => phone().application.open());
  expect(result.current.failure).toBe(null);
});
