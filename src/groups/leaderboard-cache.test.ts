import { beforeEach, expect, test, vi } from 'vitest';
import { pullLeaderboard } from './leaderboard-cache';

const { getGroupLeaderboard } = vi.hoisted(() => ({ getGroupLeaderboard: vi.fn() }));
vi.mock('@/api/groups', () => ({ getGroupLeaderboard }));

let requests: PromiseWithResolvers<string>[];
/** Each test uses a group of its own, since the cache is shared. */
let group = 0;
const pull = (force = false) => pullLeaderboard(`${group}`, { force });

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

test('sends one request a minute for each group, or more when forced', async () => {
  const both = [pull(), pull()];
  expect(requests).toHaveLength(1);
  requests[0]?.resolve('week');
  expect(await Promise.all(both)).toEqual(['week', 'week']);
  vi.advanceTimersByTime(59_999);
  expect(await pull()).toBe('week');

  const forced = pull(true);
  expect(requests).toHaveLength(2);
  requests[1]?.resolve('new');
  expect([await forced, await pull()]).toEqual(['new', 'new']);
  vi.advanceTimersByTime(60_000);
  void pull();
  expect(requests).toHaveLength(3);
});

test('rejects all callers when a request fails, and sends a new one for the next', async () => {
  const both = [pull(), pull()];
  requests[0]?.reject(new Error('offline'));
  for (const waiting of both) await expect(waiting).rejects.toThrow('offline');
  void pull();
  expect(requests).toHaveLength(2);
});
