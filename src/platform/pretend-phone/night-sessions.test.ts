// @vitest-environment jsdom

import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { HOUR_MS } from '@/platform/time-units';

/** Loads all modules again, as a reload of the page does. The phone's state in local storage stays. */
async function startApplication() {
  vi.resetModules();
  const { motionSessions } = await import('./night-sessions');
  const { motion } = await import('./motion');
  return { ...motionSessions, motion };
}

const bedtime = Date.parse('2026-02-08T22:00:30Z');
const after = (minutes: number) => bedtime + minutes * 60_000;

beforeAll(async () => {
  await startApplication();
}, 60_000);
beforeEach(() => {
  localStorage.clear();
  vi.useFakeTimers({ toFake: ['Date'], now: bedtime });
});

test('measures whole minutes while the page is closed, and only for the owner', async () => {
  const { startAsync, motion } = await startApplication();
  expect(await startAsync('dana', bedtime)).toBe(true);
  motion.turn(
    { at: after(1), seconds: 40, strength: 0.1 },
    { at: after(3), seconds: 6, strength: 0.02 },
    { at: after(4), seconds: 6, strength: 0.2 },
    { at: after(30), seconds: 6, strength: 3 },
  );

  vi.setSystemTime(after(480) + 20_000);
  const { readAsync, stopAsync, clearAsync, isSessionActiveAsync } = await startApplication();
  const minutes = await readAsync('dana', bedtime);
  expect(minutes).toHaveLength(480);
  expect(minutes[0]).toEqual({ t: bedtime - 30_000, activity: 0, samples: 120, peakActivity: 0 });
  // Every half minute with movement counts the same, and the next ten minutes count as light sleep.
  const activities = minutes.slice(0, 16).map(({ activity }) => activity);
  expect(activities).toEqual([0, 75, 75, 75, 75, ...Array(10).fill(4), 0]);
  expect(minutes[30]).toMatchObject({ activity: 75, peakActivity: 100 });
  expect(await readAsync('omer', bedtime)).toEqual([]);

  expect(await stopAsync('dana', bedtime)).toHaveLength(481);
  vi.setSystemTime(after(600));
  expect(await readAsync('dana', bedtime)).toHaveLength(481);
  expect(await isSessionActiveAsync('dana', bedtime)).toBe(false);
  await clearAsync('dana', bedtime);
  expect(await readAsync('dana', bedtime)).toEqual([]);
});

test("measures no activity if all movements are as strong as a hand's", async () => {
  const { startAsync, readAsync, motion } = await startApplication();
  await startAsync('dana', bedtime);
  motion.turn(...[0, 200, 300, 479].map((at) => ({ at: after(at), seconds: 30, strength: 1 })));
  vi.setSystemTime(after(480));
  expect((await readAsync('dana', bedtime)).filter(({ activity }) => activity > 0)).toEqual([]);
});

test('a pause leaves a gap, and voids a start that was prepared before it', async () => {
  const phone = await startApplication();
  const generation = await phone.samplingGenerationAsync();
  await phone.startGuardedAsync('dana', bedtime, generation);
  vi.setSystemTime(after(60));
  await phone.pauseAsync();
  expect(await phone.isCollectingAsync('dana', bedtime)).toBe(false);
  expect(await phone.startGuardedAsync('dana', after(60), generation)).toBe(false);

  vi.setSystemTime(after(90));
  expect(await phone.resumeAsync('omer', bedtime)).toBe(false);
  expect(await phone.resumeAsync('dana', bedtime)).toBe(true);
  vi.setSystemTime(after(120));
  expect(await phone.readAsync('dana', bedtime)).toHaveLength(91);

  await phone.forgetOwnerAsync('dana');
  vi.setSystemTime(bedtime + 3 * HOUR_MS);
  expect(await phone.resumeAsync('dana', bedtime)).toBe(false);
});
