// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { getMyGroups } from '@/api/groups';
import { DEFAULT_TIMEZONE, dateKeyOf } from '@/store/days';
import { MemoryStore } from '@/store/memory-store';
import { callAs } from '@/testing/account';
import { TestApp } from '@/testing/app';
import { phone } from '@/testing/phone';
import type { TestStore } from '@/testing/stores';
import { useProgressUpload } from './progress/use-progress-upload';
import { useGroupSharing } from './sharing/use-group-sharing';

/** Requests to the server, with the second in which they were sent. */
const requests: string[] = [];
const since = (start: number) => (Date.now() - start) / 1000;
const advance = (seconds: number) => act(() => vi.advanceTimersByTimeAsync(seconds * 1000));

let store: TestStore;
let scope: Parameters<typeof useGroupSharing>[0] & Parameters<typeof useProgressUpload>[0];

beforeEach(async () => {
  await callAs('dana');
  store = new MemoryStore({ read: () => null, write: () => {}, remove: () => {} });
  await store.init();
  const dana = { ownerId: 'dana', sharingOwnerId: 'dana', isDemo: false, isEnabled: true };
  const { signal } = new AbortController();
  scope = { ...dana, store, timeZone: DEFAULT_TIMEZONE, version: 0, signal };
  vi.useFakeTimers();
  requests.length = 0;
  const start = Date.now();
  vi.stubGlobal('fetch', async (address: string) => {
    requests.push(`${since(start)} ${address.split('/v1')[1]}`);
    return Response.json({ groups: [{ id: 'family' }], members: [] });
  });
});
afterEach(() => vi.unstubAllGlobals());

test('uploads progress after changes, at most once a minute', async () => {
  const { rerender } = renderHook((version) => useProgressUpload({ ...scope, version }), {
    initialProps: 0,
  });
  const workOut = async (id: string, version: number) => {
    const date = dateKeyOf(new Date());
    await store.upsert('workout_session', { id, ownerId: 'dana', date, state: 'completed' });
    rerender(version);
  };
  await advance(20);
  await workOut('one', 1);
  await advance(10);
  await workOut('two', 2);
  await advance(90);
  expect(requests).toEqual(['0 /progress', '60 /progress']);
  await workOut('three', 3);
  await advance(100);
  expect(requests.slice(2)).toEqual(['125 /progress']);
});

test('uploads a waiting change when the application is left, and only then', async () => {
  const { rerender } = renderHook((version) => useProgressUpload({ ...scope, version }), {
    initialProps: 0,
  });
  await advance(10);
  rerender(1);
  await advance(2);
  phone().application.leave();
  await advance(3);
  phone().application.open();
  phone().application.leave();
  await advance(3);
  expect(requests).toEqual(['0 /progress', '12 /progress']);
});

test.each([
  { when: 'a minute after the first', leavesAt: 100, sentAt: [0, 60] },
  { when: 'when the first has ended, if the application is left', leavesAt: 3, sentAt: [0, 15] },
])('uploads what was entered during an upload $when', async ({ leavesAt, sentAt }) => {
  const start = Date.now();
  vi.stubGlobal('fetch', async () => {
    requests.push(String(since(start)));
    return new Promise((answer) => setTimeout(() => answer(Response.json({})), 15_000));
  });
  const { rerender } = renderHook((version) => useProgressUpload({ ...scope, version }), {
    initialProps: 0,
  });
  await advance(1);
  rerender(1);
  await advance(leavesAt - 1);
  phone().application.leave();
  await advance(100);
  expect(requests).toEqual(sentAt.map(String));
});

test('uploads what was entered offline once another request has reached the server', async () => {
  const answer = fetch;
  vi.stubGlobal('fetch', async (address: string) => {
    await answer(address);
    throw new TypeError('Failed to fetch');
  });
  const { rerender } = renderHook((version) => useProgressUpload({ ...scope, version }), {
    initialProps: 0,
  });
  await advance(70);
  rerender(1);
  await advance(10);
  vi.stubGlobal('fetch', answer);
  await act(() => getMyGroups());
  await advance(200);
  expect(requests).toEqual(['0 /progress', '75 /progress', '80 /me/groups', '135 /progress']);
});

test("reads the account's group again on return, but only after a failure", async () => {
  const answer = fetch;
  vi.stubGlobal('fetch', async () => Response.json({}, { status: 500 }));
  const { result } = renderHook(() => useGroupSharing(scope), { wrapper: TestApp });
  await advance(1);
  vi.stubGlobal('fetch', answer);
  const comeBack = async () => {
    phone().application.leave();
    act(() => phone().application.open());
    await advance(1);
  };
  await comeBack();
  expect(result.current.groupId).toBe('family');
  await comeBack();
  expect(requests).toEqual(['1 /me/groups']);
});

test('syncs group sharing only while the application is in the foreground', async () => {
  const { result } = renderHook(() => useGroupSharing(scope), { wrapper: TestApp });
  await advance(70);
  const pass = (second: number) => [`${second} /me/groups`, `${second} /groups/family/members`];
  const first = ['0 /me/groups', ...pass(2), ...pass(62)];
  expect(requests).toEqual(first);
  expect(result.current.groupId).toBe('family');

  phone().application.leave();
  await act(() => result.current.syncGroupSharing());
  await advance(100);
  expect(requests).toEqual(first);

  act(() => phone().application.open());
  await advance(10);
  expect(requests.slice(5)).toEqual(pass(172));
  act(() => result.current.refreshGroups());
  await advance(10);
  expect(requests.slice(7)).toEqual(['180 /me/groups', ...pass(187)]);
});

test.each([
  { server: 'answers', members: async () => Response.json({ members: [] }), endsAt: 3 },
  { server: 'hangs', members: () => new Promise<never>(() => undefined), endsAt: 6 },
])(
  'sends a waiting change before a sign-out, which a server that $server delays until $endsAt',
  async (row) => {
    const start = Date.now();
    const { result } = renderHook(() => useGroupSharing(scope), { wrapper: TestApp });
    await advance(3);
    const answer = fetch;
    vi.stubGlobal('fetch', async (address: string) => {
      await answer(address);
      return row.members();
    });
    act(() => void result.current.syncGroupSharing());
    const ended = result.current.endGroupSharing().then(() => since(start));
    await advance(10);
    expect(await ended).toBe(row.endsAt);
    expect(requests.slice(3)).toEqual(['3 /groups/family/members']);
  },
);
