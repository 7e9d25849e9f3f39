/*
 * Measures motion on a pretend phone under a fake clock, from three sources: the night module's
 * session, the accelerometer and a page's motion sensor. The tests start a measurement with a
 * signal from the shared task, move the clock, and compare the minutes that reached their
 * listener. A table at the end covers starts that must give false, and whether they stop a
 * session.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { createLatestTask } from '@/platform/latest-task';
import { nightModule } from '@/platform/night-module';
import { completeNightModule } from '@/platform/night-module/complete';
import type { NightModule } from '@/platform/night-module/types';
import { application } from '@/platform/pretend-phone/app-state';
import { equipmentOfPhone } from '@/platform/pretend-phone/equipment';
import { motion } from '@/platform/pretend-phone/motion';
import type { PageMotion } from '@/platform/step-sensors/types';
import { followPageMotion } from './accelerometer-motion';
import { type ActivityEpoch, epochStart } from './activity-epochs';
import { measureMotion, motionAvailability, stopMotion } from './motion-sensor';

/**
 * Bedtime lies in the middle of a minute, so minute 0 holds only its second half.
 */
const bedtime = Date.parse('2026-02-08T22:00:30Z');
const night = { ownerId: 'dana', startedAt: bedtime };
const measuring = createLatestTask();
const minutesOf = (epochs: readonly ActivityEpoch[]) =>
  epochs.map(({ t }) => (t - epochStart(bedtime)) / 60_000);

beforeEach(() => {
  vi.useFakeTimers({ now: bedtime });
});
afterEach(() => {
  measuring.cancel();
  vi.restoreAllMocks();
});

/** Moves the clock on without running timers, as while the phone suspends the application. */
const sleepUntil = (minute: number) => vi.setSystemTime(bedtime + minute * 60_000);

test('delivers each minute once, also those measured while the application was suspended', async () => {
  const delivered: ActivityEpoch[] = [];
  expect(await motionAvailability()).toBe('continuous');
  await measureMotion(night, (epochs) => delivered.push(...epochs), {
    signal: measuring.start(),
  });

  // The clock now reads 22:03:30, and the 30 seconds that follow fire one delivery at 22:04:00,
  // when minutes 0 to 3 are complete.
  sleepUntil(3);
  await vi.advanceTimersByTimeAsync(30_000);
  expect(minutesOf(delivered)).toEqual([0, 1, 2, 3]);
  await vi.advanceTimersByTimeAsync(60_000);
  expect(minutesOf(delivered)).toEqual([0, 1, 2, 3, 4]);

  // Aborting ends the delivery but not the session, which goes on until 22:08:30 and so holds
  // minutes 0 to 8.
  measuring.cancel();
  sleepUntil(7);
  await vi.advanceTimersByTimeAsync(60_000);
  expect(delivered).toHaveLength(5);
  expect(await stopMotion(night)).toHaveLength(9);
});

test('resumes an interrupted session when the application is opened', async () => {
  const delivered: ActivityEpoch[] = [];
  await measureMotion(night, (epochs) => delivered.push(...epochs), {
    signal: measuring.start(),
  });
  // Lets the first delivery finish, since another one is skipped while it is still reading.
  await vi.advanceTimersByTimeAsync(0);
  application.leave();
  sleepUntil(2);
  await (await nightModule.load())?.pauseAsync();
  // Nothing is collected between 22:02:30 and 22:10:30, so minutes 3 to 9 stay absent. Opening the
  // application resumes the session.
  sleepUntil(10);
  application.open();
  await vi.advanceTimersByTimeAsync(0);
  sleepUntil(12);
  await vi.advanceTimersByTimeAsync(30_000);
  expect(minutesOf(delivered)).toEqual([0, 1, 2, 10, 11, 12]);
});

test('measures with the accelerometer in a build without the module', async () => {
  equipmentOfPhone.remove('OvraSleep');
  const delivered: ActivityEpoch[] = [];
  expect(await motionAvailability()).toBe('foreground-only');
  await measureMotion(night, (epochs) => delivered.push(...epochs), {
    signal: measuring.start(),
  });
  motion.turn({ at: bedtime + 60_000, seconds: 6, strength: 1.2 });

  await vi.advanceTimersByTimeAsync(100_000);
  measuring.cancel();
  // Minute 2 is only ten seconds old when the signal aborts at 22:02:10, and is delivered all the
  // same.
  expect(minutesOf(delivered)).toEqual([0, 1, 2]);
  expect(delivered[0]).toMatchObject({ activity: 0, peakActivity: 0, samples: 119 });
  expect(delivered[1]).toMatchObject({ activity: expect.closeTo(10, 0), peakActivity: 100 });
  expect(await stopMotion(night)).toEqual([]);
});

test('measures with the motion sensor of a page that may use it', async () => {
  const page = (answer: 'granted' | 'denied') =>
    ({
      requestPermission: async () => answer,
      listen(onReading) {
        const reading = setInterval(() => onReading({ t: 0, x: 0, y: 0, z: 9.81 }), 250);
        return () => clearInterval(reading);
      },
    }) as PageMotion;
  const delivered: ActivityEpoch[] = [];
  const follow = (motion: PageMotion) =>
    followPageMotion(motion, (epochs) => delivered.push(...epochs), measuring.start());
  expect(await follow(page('denied'))).toBe(false);
  expect(await follow(page('granted'))).toBe(true);
  await vi.advanceTimersByTimeAsync(60_000);
  // With a reading every 250 ms, the 120th falls on 22:01:00 and belongs to the next minute, which
  // is still running at 22:01:30.
  expect(delivered).toMatchObject([{ activity: 0, samples: 119 }]);
});

/**
 * A module that agrees to these calls; each row below changes one answer or option so that the
 * start fails.
 */
const collecting: Partial<NightModule> = {
  availableAsync: async () => true,
  startAsync: async () => true,
  isCollectingAsync: async () => true,
};

test.each<{
  when: string;
  module: Partial<NightModule>;
  resumeOnly?: boolean;
  signal?: AbortSignal;
}>([
  { when: 'the phone has no sensor', module: { ...collecting, availableAsync: async () => false } },
  { when: 'there is no session to resume', module: collecting, resumeOnly: true },
  {
    when: 'the module never collects readings',
    module: { ...collecting, isCollectingAsync: async () => false },
  },
  {
    when: 'the module fails',
    module: { ...collecting, startAsync: () => Promise.reject(new Error('busy')) },
  },
  { when: 'the start was cancelled', module: collecting, signal: AbortSignal.abort() },
])('measures nothing when $when', async ({ module, ...options }) => {
  const stopAsync = vi.fn(async () => []);
  vi.spyOn(nightModule, 'load').mockResolvedValue(completeNightModule({ ...module, stopAsync }));
  const started = measureMotion(night, () => undefined, {
    signal: measuring.start(),
    ...options,
  });
  // The checks wait 19 times 100 ms on the fake clock, so awaiting the start before moving the
  // clock would never end.
  await vi.advanceTimersByTimeAsync(2000);
  expect(await started).toBe(false);
  // Only a session that began without collecting has to be stopped; in the other rows none began.
  expect(stopAsync).toHaveBeenCalledTimes(
    module.isCollectingAsync === collecting.isCollectingAsync ? 0 : 1,
  );
});
