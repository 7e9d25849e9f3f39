/*
 * Checks how the pool shares, refuses and frees its places, and how the timeout counts. Fake
 * timers replace real waiting, so time moves when a test advances it, and promises from `work`
 * settle when a test calls `end` or `fail`. The pools have one place, so a second key is enough to
 * be refused.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { SleepOperationPool, waitForSleepOperation } from './operations';

beforeEach(() => {
  vi.useFakeTimers();
});

/** Work that settles on request. */
function work() {
  const { promise, resolve, reject } = Promise.withResolvers<string>();
  return { start: vi.fn(() => promise), end: resolve, fail: reject };
}

test('shares one run between callers with the same key, and refuses others while it is full', async () => {
  const pool = new SleepOperationPool<string>(1);
  const [first, second] = [work(), work()];
  // Both calls are made before anything is awaited: the first registers its run at once, so the
  // second finds it and never uses its own `start`.
  const waiting = [pool.run('a', first.start, 100), pool.run('a', second.start, 100)];
  await expect(pool.run('b', second.start, 100)).rejects.toThrow(
    'Sleep operation is still running',
  );
  first.end('done');

  expect(await Promise.all(waiting)).toEqual(['done', 'done']);
  expect(first.start).toHaveBeenCalledOnce();
  expect(second.start).not.toHaveBeenCalled();
  second.end('next');
  expect(await pool.run('b', second.start, 100)).toBe('next');
});

test('keeps the place of a run that timed out until it ends, and hands on its late result', async () => {
  const pool = new SleepOperationPool<string>(1);
  const hung = work();
  const onLate = vi.fn();
  const answer = pool.run('a', hung.start, 100, onLate);
  // Attached before the clock moves, so the rejection at 100 ms already has a handler and does not
  // count as unhandled.
  const refused = expect(answer).rejects.toThrow('Sleep operation timed out');
  await vi.advanceTimersByTimeAsync(100);
  await refused;
  await expect(pool.run('b', hung.start, 100)).rejects.toThrow('Sleep operation is still running');

  hung.end('too late');
  await vi.advanceTimersByTimeAsync(0);
  expect(onLate).toHaveBeenCalledExactlyOnceWith('too late');
  expect(await pool.run('b', async () => 'free', 100)).toBe('free');
});

test('hands on no late result of a run that ended or failed in time', async () => {
  const pool = new SleepOperationPool<string>(1);
  const onLate = vi.fn();
  await pool.run('a', async () => 'done', 100, onLate);
  await expect(pool.run('a', () => Promise.reject(new Error('no')), 100, onLate)).rejects.toThrow(
    'no',
  );
  // Goes past the 100 ms limit, where a timer left running would have fired.
  await vi.advanceTimersByTimeAsync(200);
  expect(onLate).not.toHaveBeenCalled();
});

test('does not count the time for which the phone suspended the application', async () => {
  const slow = work();
  const answer = waitForSleepOperation(slow.start(), 15_000);
  // Each visit lets one step of 1,000 ms run out, so ten visits use 10,000 of the 15,000 ms
  // although the clock moved on by 100 minutes.
  for (let visit = 0; visit < 10; visit += 1) {
    vi.setSystemTime(Date.now() + 600_000);
    // On return, timers fire before suspended work can go on.
    await vi.runOnlyPendingTimersAsync();
  }
  slow.end('done');
  expect(await answer).toBe('done');
});

test.each([0, -1, Number.NaN, Number.POSITIVE_INFINITY])(
  'rejects a timeout of %s ms at once',
  async (ms) => {
    const { start } = work();
    const message = 'Sleep operation timed out';
    await expect(new SleepOperationPool(1).run('a', start, ms)).rejects.toThrow(message);
    expect(start).not.toHaveBeenCalled();
    // Even a promise that has already settled loses, because the timeout rejects before `then` is
    // attached to the work.
    await expect(waitForSleepOperation(Promise.resolve('done'), ms)).rejects.toThrow(message);
    await expect(waitForSleepOperation(Promise.reject(new Error('no')), ms)).rejects.toThrow(
      message,
    );
  },
);
