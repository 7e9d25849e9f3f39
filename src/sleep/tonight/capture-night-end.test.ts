import { beforeEach, expect, test, vi } from 'vitest';
import { MemoryStore } from '@/store/memory-store';
import { BEDTIME, night } from '@/testing/nights';
import { getActiveNight, startNight } from '../active-night/active-night';
import { DEFAULT_SLEEP_ALARM } from '../alarm/sleep-alarms';
import { SleepOperationTimeoutError } from '../operations';
import { captureNightEnd } from './capture-night-end';

const ref = { ownerId: 'dana', startedAt: BEDTIME };

beforeEach(() => {
  vi.useFakeTimers();
});

test('saves the last epochs even after the caller timed out', async () => {
  const store = new MemoryStore();
  await startNight(store, { ...ref, alarm: DEFAULT_SLEEP_ALARM });
  const epochs = Promise.withResolvers<ReturnType<typeof night>>();
  const stopAndRead = vi.fn(() => epochs.promise);

  const first = captureNightEnd(store, ref, stopAndRead);
  const second = captureNightEnd(store, ref, stopAndRead, 60_000);
  const timeout = expect(first).rejects.toThrow(SleepOperationTimeoutError);
  await vi.advanceTimersByTimeAsync(5000);
  await timeout;

  epochs.resolve(night(5));
  await second;
  expect(stopAndRead).toHaveBeenCalledOnce();
  expect((await getActiveNight(store, 'dana'))?.epochs).toEqual(night(5));
});

test('can be repeated after a failure', async () => {
  const store = new MemoryStore();
  await startNight(store, { ...ref, alarm: DEFAULT_SLEEP_ALARM });
  const stopAndRead = vi.fn(async () => night(5)).mockRejectedValueOnce(new Error('busy'));
  await expect(captureNightEnd(store, ref, stopAndRead)).rejects.toThrow('busy');
  await captureNightEnd(store, ref, stopAndRead);
  expect((await getActiveNight(store, 'dana'))?.epochs).toEqual(night(5));
});
