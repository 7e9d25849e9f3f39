import { beforeEach, expect, test, vi } from 'vitest';
import { retry } from './retry';

beforeEach(() => {
  vi.useFakeTimers();
});

test('retries until the files are free', async () => {
  const locked = new Error('Access Handles cannot be created');
  const open = vi
    .fn(async () => 'files')
    .mockRejectedValueOnce(locked)
    .mockRejectedValueOnce(locked);

  const opened = retry(open);
  await vi.advanceTimersByTimeAsync(1000);
  expect(await opened).toBe('files');
});

test('rejects if the files stay locked', async () => {
  const broken = expect(retry(() => Promise.reject(new Error('broken')))).rejects.toThrow('broken');
  await vi.advanceTimersByTimeAsync(11_000);
  await broken;
});
