import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { pullLeaderboard } from './leaderboard-cache';

const { getGroupLeaderboard } = vi.hoisted(() => ({ getGroupLeaderboard: vi.fn() }));
vi.mock('@/api/groups', () => ({ getGroupLeaderboard }));

let asked: PromiseWithResolvers<string>[];
let group = 0;
const pull = (force = false, ownerId = 'dana') => pullLeaderboard(`${group}`, { ownerId, force });

beforeEach(() => {
  vi.useFakeTimers();
  group += 1;
  asked = [];
  getGroupLeaderboard.mockImplementation(() => {
    const answer = Promise.withResolvers<string>();
    asked.push(answer);
    return answer.promise;
  });
});
afterEach(() => vi.useRealTimers());

test('screens that show a group together ask once a minute, each viewer for themselves', async () => {
  const both = [pull(), pull()];
  expect(asked).toHaveLength(1);
  asked[0]?.resolve('week');
  expect(await Promise.all(both)).toEqual(['week', 'week']);
  vi.advanceTimersByTime(59_999);
  expect(await pull()).toBe('week');
  void pull(false, 'omer');
  expect(asked).toHaveLength(2);
  vi.advanceTimersByTime(1);
  void pull();
  expect(asked).toHaveLength(3);
});

test('whoever insists gets a new answer, which an older one never replaces', async () => {
  const first = pull();
  const forced = pull(true);
  const next = pull();
  expect(asked).toHaveLength(2);
  asked[1]?.resolve('new');
  expect(await Promise.all([forced, next])).toEqual(['new', 'new']);
  asked[0]?.resolve('old');
  expect(await first).toBe('old');
  expect(await pull()).toBe('new');
});

test('a failure is told to everybody who waits, and the next one tries again', async () => {
  const both = [pull(), pull()];
  asked[0]?.reject(new Error('offline'));
  for (const waiting of both) await expect(waiting).rejects.toThrow('offline');
  void pull();
  expect(asked).toHaveLength(2);
});

test('a refresh that fails leaves the week that was known', async () => {
  const first = pull();
  asked[0]?.resolve('week');
  await first;
  const forced = pull(true);
  const meanwhile = pull();
  asked[1]?.reject(new Error('offline'));
  await expect(forced).rejects.toThrow('offline');
  expect(await Promise.all([meanwhile, pull()])).toEqual(['week', 'week']);
});
