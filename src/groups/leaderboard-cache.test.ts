import { beforeEach, expect, test, vi } from 'vitest';
import { pullLeaderboard } from './leaderboard-cache';

const { getGroupLeaderboard } = vi.hoisted(() => ({ getGroupLeaderboard: vi.fn() }));
vi.mock('@/api/groups', () => ({ getGroupLeaderboard }));

let requests: PromiseWithResolvers<string>[];
/** Each test uses a group of its own, since the cache is shared. */
let group = 0;
const pull = (force = false, ownerId = 'dana') => pullLeaderboard(`${group}`, { ownerId, force });

beforeEach(() => {
  vi.useFakeTimers();
  group += 1;
  requests = [];
  getGroupLeaderboard.mockImplementation(() => {
    const request = Promise.withResolvers<string>();
    requests.push(request);
    return request.promise;
  });
});

test('sends one request a minute for each group and owner', async () => {
  const both = [pull(), pull()];
  expect(requests).toHaveLength(1);
  requests[0]?.resolve('week');
  expect(await Promise.all(both)).toEqual(['week', 'week']);
  vi.advanceTimersByTime(59_999);
  expect(await pull()).toBe('week');
  void pull(false, 'omer');
  expect(requests).toHaveLength(2);
  vi.advanceTimersByTime(1);
  void pull();
  expect(requests).toHaveLength(3);
});

test('sends a new request when forced, whose response an older one does not replace', async () => {
  const first = pull();
  const forced = pull(true);
  const next = pull();
  expect(requests).toHaveLength(2);
  requests[1]?.resolve('new');
  expect(await Promise.all([forced, next])).toEqual(['new', 'new']);
  requests[0]?.resolve('old');
  expect(await first).toBe('old');
  expect(await pull()).toBe('new');
});

test('rejects all callers when a request fails, and sends a new one for the next', async () => {
  const both = [pull(), pull()];
  requests[0]?.reject(new Error('offline'));
  for (const waiting of both) await expect(waiting).rejects.toThrow('offline');
  void pull();
  expect(requests).toHaveLength(2);
});

test('keeps the cached league when a forced request fails', async () => {
  const first = pull();
  requests[0]?.resolve('week');
  await first;
  const forced = pull(true);
  const meanwhile = pull();
  requests[1]?.reject(new Error('offline'));
  await expect(forced).rejects.toThrow('offline');
  expect(await Promise.all([meanwhile, pull()])).toEqual(['week', 'week']);
});
