// @vitest-environment jsdom
import { renderHook } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import type { AppContextValue } from '@/screen/use-app';
import { TestApp } from '@/testing/app';
import { useGroupGoal } from './use-group-goal';

afterEach(() => vi.unstubAllGlobals());

test('requests the goal again after an entry, on a new day and after an upload of progress', async () => {
  let achieved = 20;
  const server = vi.fn(async () => Response.json({ target: 21, achieved }));
  vi.stubGlobal('fetch', server);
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
  for (const change of [{ version: 1 }, { today: '2027-01-03' }, { progressSync: sent }]) {
    achieved -= 1;
    app = { ...app, ...change };
    rerender();
    await sees(achieved);
  }

  server.mockImplementation(async () => new Response(null, { status: 500 }));
  app = { ...app, version: 2 };
  rerender();
  await vi.waitFor(() => expect(result.current).toEqual({ kind: 'none' }));
});
