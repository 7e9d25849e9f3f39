// @vitest-environment jsdom
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';

/**
 * Two hours ahead of UTC on these dates, so local days begin at 22:00Z.
 */
const timeZone = 'Asia/Jerusalem';

/** Loads all modules again, as a reload of the page does. The phone's state in local storage stays. */
async function startApplication() {
  // Without this, the import below would return the cached modules with their state in memory.
  vi.resetModules();
  const services = await import('.');
  const phone = window.pretendPhone;
  if (!phone) throw new Error('The page has no pretend phone');
  const recorder = await services.stepRecorderService.load();
  const healthConnect = await services.healthConnectService.load();
  return { phone, recorder, healthConnect };
}

// The first import is slow on a busy machine, and must not count towards a test's timeout.
beforeAll(async () => {
  await startApplication();
}, 60_000);

beforeEach(() => {
  localStorage.clear();
  // Only `Date` is faked, so the clock stands still until a test sets it, while real timers keep
  // running.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-03-10T06:00:00Z') });
});

test('records steps while the page is closed, and only for the owner', async () => {
  const { phone, recorder } = await startApplication();
  phone.steps.forget();
  // Walked at 06:00Z, an hour before the recording starts, so these 900 are missing from the
  // expected 2500.
  phone.steps.walk(900);
  vi.setSystemTime(new Date('2026-03-10T07:00:00Z'));
  phone.permissions.set('activity', 'granted');
  expect(await recorder?.startAsync('dana', timeZone)).toMatchObject({ availability: 'available' });

  vi.setSystemTime(new Date('2026-03-10T20:00:00Z'));
  phone.steps.walk(2500);
  // In local time this is 01:00 on March 11, so that day is already recorded, with 0 steps. March
  // 9 is left out because the recording began later.
  vi.setSystemTime(new Date('2026-03-10T23:00:00Z'));
  const reloaded = await startApplication();

  const days = await reloaded.recorder?.readDaysAsync('dana', '2026-03-09', '2026-03-11', timeZone);
  expect(days).toMatchObject([
    {
      date: '2026-03-10',
      count: 2500,
      startAt: '2026-03-09T22:00:00.000Z',
      endAt: '2026-03-10T22:00:00.000Z',
    },
    { date: '2026-03-11', count: 0, startAt: '2026-03-10T22:00:00.000Z' },
  ]);
  // Another owner learns that the recording is not theirs, and reads no days from it.
  expect(await reloaded.recorder?.getStatusAsync('noa')).toMatchObject({
    availability: 'owner-mismatch',
    ownerMatches: false,
  });
  expect(
    await reloaded.recorder?.readDaysAsync('noa', '2026-03-10', '2026-03-10', timeZone),
  ).toEqual([]);
});

test('Health Connect counts all steps once reading is permitted', async () => {
  const { phone, healthConnect } = await startApplication();
  phone.steps.forget();
  // No recorder is started here, yet these steps count, unlike those before the start in the test
  // above.
  phone.steps.walk(900);
  const today = { start: new Date('2026-03-09T22:00Z'), end: new Date('2026-03-10T22:00Z') };
  await expect(healthConnect?.countSteps(today)).rejects.toThrow();
  expect(await healthConnect?.requestPermissions(['Steps'])).toEqual(['Steps']);
  expect(await healthConnect?.countSteps(today)).toMatchObject({ count: 900 });
});

test('the recorder is null while its module is removed', async () => {
  const { phone } = await startApplication();
  // The removal has to survive the reload, since `load` checks the equipment.
  phone.equipment.remove('OvraSteps');
  expect((await startApplication()).recorder).toBeNull();
  phone.equipment.install('OvraSteps');
  expect((await startApplication()).recorder).not.toBeNull();
});
