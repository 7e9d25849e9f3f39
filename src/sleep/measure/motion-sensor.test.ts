import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { createLatestTask } from '@/platform/latest-task';
import { nightModule } from '@/platform/night-module';
import { completeNightModule } from '@/platform/night-module/complete';
import type { NightModule } from '@/platform/night-module/types';
import { application } from '@/platform/pretend-phone/app-state';
import { equipmentOfPhone } from '@/platform/pretend-phone/equipment';
import { motion } from '@/platform/pretend-phone/motion';
import { type ActivityEpoch, epochStart } from './activity-epochs';
import { forgetMotion, measureMotion, motionAvailability, stopMotion } from './motion-sensor';

const bedtime = Date.parse('2026-02-08T22:00:30Z');
const night = { ownerId: 'dana', startedAt: bedtime };
const measuring = createLatestTask();
const minutesOf = (epochs: readonly ActivityEpoch[]) =>
  epochs.map(({ t }) => (t - epochStart(bedtime)) / 60_000);

beforeEach(() => {
  vi.useFakeTimers({ now: bedtime });
});
afterEach(async () => {
  measuring.cancel();
  await forgetMotion(night);
  equipmentOfPhone.install('OvraSleep');
  motion.forget();
  vi.restoreAllMocks();
  vi.useRealTimers();
});

/** The application sleeps meanwhile: none of its timers runs. */
const sleepUntil = (minute: number) => vi.setSystemTime(bedtime + minute * 60_000);

test('hands over each minute once, also those it slept through', async () => {
  const delivered: ActivityEpoch[] = [];
  expect(await motionAvailability()).toBe('continuous');
  await measureMotion(night, (epochs) => delivered.push(...epochs), {
    signal: measuring.start(),
  });

  sleepUntil(3);
  await vi.advanceTimersByTimeAsync(30_000);
  expect(minutesOf(delivered)).toEqual([0, 1, 2, 3]);
  await vi.advanceTimersByTimeAsync(60_000);
  expect(minutesOf(delivered)).toEqual([0, 1, 2, 3, 4]);

  measuring.cancel();
  sleepUntil(7);
  await vi.advanceTimersByTimeAsync(60_000);
  expect(delivered).toHaveLength(5);
  expect(await stopMotion(night)).toHaveLength(9);
});

test('a night that the phone interrupted goes on once the application is opened', async () => {
  const delivered: ActivityEpoch[] = [];
  await measureMotion(night, (epochs) => delivered.push(...epochs), {
    signal: measuring.start(),
  });
  await vi.advanceTimersByTimeAsync(0);
  application.leave();
  sleepUntil(2);
  await (await nightModule.load())?.pauseAsync();
  sleepUntil(10);
  application.open();
  await vi.advanceTimersByTimeAsync(0);
  sleepUntil(12);
  await vi.advanceTimersByTimeAsync(30_000);
  expect(minutesOf(delivered)).toEqual([0, 1, 2, 10, 11, 12]);
});

test('without the module the application measures by itself, while it is in front', async () => {
  equipmentOfPhone.remove('OvraSleep');
  const delivered: ActivityEpoch[] = [];
  expect(await motionAvailability()).toBe('foreground-only');
  await measureMotion(night, (epochs) => delivered.push(...epochs), {
    signal: measuring.start(),
  });
  motion.turn({ at: bedtime + 60_000, seconds: 6, strength: 1.2 });

  await vi.advanceTimersByTimeAsync(100_000);
  measuring.cancel();
  expect(minutesOf(delivered)).toEqual([0, 1, 2]);
  expect(delivered[0]).toMatchObject({ activity: 0, peakActivity: 0, samples: 119 });
  expect(delivered[1]).toMatchObject({ activity: expect.closeTo(10, 0), peakActivity: 100 });
  expect(await stopMotion(night)).toEqual([]);
});

const collecting: Partial<NightModule> = {
  availableAsync: async () => true,
  startAsync: async () => true,
  isCollectingAsync: async () => true,
};

test.each<{
  phone: string;
  module: Partial<NightModule>;
  resumeOnly?: boolean;
  signal?: AbortSignal;
}>([
  { phone: 'has no sensor', module: { ...collecting, availableAsync: async () => false } },
  { phone: 'has nothing to go on with', module: collecting, resumeOnly: true },
  { phone: 'never collects', module: { ...collecting, isCollectingAsync: async () => false } },
  {
    phone: 'fails',
    module: { ...collecting, startAsync: () => Promise.reject(new Error('busy')) },
  },
  { phone: 'belongs to somebody else by now', module: collecting, signal: AbortSignal.abort() },
])('nothing is measured when the phone $phone', async ({ module, ...given }) => {
  const stopAsync = vi.fn(async () => []);
  vi.spyOn(nightModule, 'load').mockResolvedValue(completeNightModule({ ...module, stopAsync }));
  const options = { signal: measuring.start(), ...given };
  const started = measureMotion(night, () => undefined, options);
  await vi.advanceTimersByTimeAsync(2000);
  expect(await started).toBe(false);
  expect(stopAsync).toHaveBeenCalledTimes(
    module.isCollectingAsync === collecting.isCollectingAsync ? 0 : 1,
  );
});
