import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { retry } from './retry';

beforeEach(() => {
  vi.useFakeTimers();
});
afterEach(() => {
  vi.useRealTimers();
});

test('a reload waits until the page before has let go of the files', async () => {
  const held = new Error('Access Handles cannot be created');
  const open = vi
    .fn(async () => 'files')
    .mockRejectedValueOnce(held)
    .mockRejectedValueOnce(held);

  const opened = retry(open);
  await vi.advanceTimersByTimeAsync(1000);
  expect(await opened).toBe('files');
});

test('files that never open are given up', async () => {
  const broken = expect(retry(() => Promise.reject(new Error('broken')))).rejects.toThrow('broken');
  await vi.advanceTimersByTimeAsync(11_000);
  await broken;
});
