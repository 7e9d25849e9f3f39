// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import type { AppContextValue } from '@/screen/use-app';
import { TestApp } from '@/testing/app';
import { useGroupGoal } from './use-group-goal';

afterEach(() => vi.unstubAllGlobals());

test('requests the goal at most once a minute, and drops it when a request fails', async () => {
  vi.useFakeTimers();
  const server = vi.fn(async () => Response.json({ target: 20, achieved: 15 }));
  vi.stubGlobal('fetch', server);
  const session = { ownerId: 'owner-1', groupId: 'family', isDemo: false };
  let version = 0;
  const { result, rerender } = renderHook(useGroupGoal, {
    wrapper: ({ children }) => <TestApp app={{ session, version }}>{children}</TestApp>,
  });
  const enterSomethingAfter = async (ms: number) => {
    await act(() => vi.advanceTimersByTimeAsync(ms));
    version += 1;
    rerender();
    await act(() => vi.advanceTimersByTimeAsync(10));
  };
  const goal = { kind: 'set', target: 20, achieved: 15 };

  for (const ms of [10, 20_000, 30_000]) await enterSomethingAfter(ms);
  expect(server).toHaveBeenCalledOnce();
  expect(result.current).toEqual(goal);

  server.mockImplementation(async () => new Response(null, { status: 500 }));
  for (const ms of [10_000, 20_000, 30_000]) await enterSomethingAfter(ms);
  expect(server).toHaveBeenCalledTimes(2);
  expect(result.current).toEqual({ kind: 'none' });

  server.mockImplementation(async () => Response.json({ target: 20, achieved: 16 }));
  await enterSomethingAfter(10_000);
  expect(result.current).toEqual({ ...goal, achieved: 16 });
});

test('requests the goal again on a new day and after an upload of progress', async () => {
  let achieved = 20;
  vi.stubGlobal('fetch', async () => Response.json({ target: 21, achieved }));
  let app: Partial<AppContextValue> = {
    session: { ownerId: 'owner-1', groupId: 'family', isDemo: false },
    today: '2027-01-02',
  };
  const { result, rerender } = renderHook(useGroupGoal, {
    wrapper: ({ children }) => <TestApp app={app}>{children}</TestApp>,
  });
  const sees = (count: number) =>
    vi.waitFor(() => expect(result.current).toMatchObject({ achieved: count }));
  await sees(20);

  const sent = { sent: 1, skipped: 13, remaining: 0, error: null };
  for (const change of [{ today: '2027-01-03' }, { progressSync: sent }]) {
    achieved -= 17;
    app = { ...app, ...change };
    rerender();
    await sees(achieved);
  }
});
