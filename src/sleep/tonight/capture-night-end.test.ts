import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { MemoryStore } from '@/store/memory-store';
import { BEDTIME, night } from '@/testing/nights';
import { DEFAULT_SLEEP_ALARM } from '../alarm/sleep-alarms';
import { SleepOperationTimeoutError } from '../operations';
import { captureNightEnd } from './capture-night-end';
import { getActiveNight, startNight } from './record/active-night';

const name = { ownerId: 'dana', startedAt: BEDTIME };

beforeEach(() => {
  vi.useFakeTimers();
});
afterEach(() => {
  vi.useRealTimers();
});

test('a wait that is too long ends, and the last minutes still reach the night', async () => {
  const store = new MemoryStore();
  await startNight(store, { ...name, alarm: DEFAULT_SLEEP_ALARM });
  const minutes = Promise.withResolvers<ReturnType<typeof night>>();
  const stopAndRead = vi.fn(() => minutes.promise);

  const first = captureNightEnd(store, name, stopAndRead);
  const second = captureNightEnd(store, name, stopAndRead, 60_000);
  const tooLong = expect(first).rejects.toThrow(SleepOperationTimeoutError);
  await vi.advanceTimersByTimeAsync(5000);
  await tooLong;

  minutes.resolve(night(5));
  await second;
  expect(stopAndRead).toHaveBeenCalledOnce();
  expect((await getActiveNight(store, 'dana'))?.epochs).toEqual(night(5));
});

test('what failed can be tried again', async () => {
  const store = new MemoryStore();
  await startNight(store, { ...name, alarm: DEFAULT_SLEEP_ALARM });
  const stopAndRead = vi.fn(async () => night(5)).mockRejectedValueOnce(new Error('busy'));
  await expect(captureNightEnd(store, name, stopAndRead)).rejects.toThrow('busy');
  await captureNightEnd(store, name, stopAndRead);
  expect((await getActiveNight(store, 'dana'))?.epochs).toEqual(night(5));
});
