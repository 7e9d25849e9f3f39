import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { he } from '@/i18n/he';
import {
  addMedicine,
  connectSteps,
  inFront,
  introduce,
  lookAt,
  openTab,
  press,
  sees,
  signInAs,
  sleepEightHours,
  stepOf,
} from '../tools/browser/people';
import { openTravelling } from './app';

const walk = (page: Page, steps: number) =>
  page.evaluate((steps) => window.pretendPhone?.steps.walk(steps), steps);

async function train(page: Page) {
  await openTab(page, 'workout');
  await press(page, he.workoutJourney.dailyAction);
  await press(page, he.workout.acknowledgeNotReviewed);
  await press(page, he.workout.start);
  await page.getByTestId('workout-complete-step').click();
  // A workout without a completed step ends without a summary.
  await sees(page, stepOf(2));
  for (const button of [
    he.workout.player.stop,
    he.workout.player.difficultyRight,
    he.workout.player.finish,
    he.common.done,
  ])
    await press(page, button);
}

async function setAlarm(page: Page, wakeTime: string) {
  const alarm = { id: 'work', enabled: true, wakeTime, weekdays: [0, 1, 2, 3, 4, 5, 6] };
  await page.evaluate(
    async (alarms) => {
      await window.pretendPhone?.record.run(
        `INSERT INTO app_meta (key, value, updatedAt)
       SELECT 'sleep.alarms.' || ownerId, ?, '' FROM profile WHERE ownerId <> 'demo-user'`,
        [alarms],
      );
    },
    JSON.stringify([alarm]),
  );
}

/** In the phone's current time zone. */
const nextAlarm = (page: Page) =>
  page.evaluate(() => {
    const scheduled = window.pretendPhone?.notifications.scheduled() ?? [];
    const next = scheduled.find(({ id }) => id.startsWith('ovra-sleep-alarm'));
    return next && new Date(next.dueAt).toLocaleString('sv').slice(0, 16);
  });

/** The dates of a table's rows. */
const daysOf = (page: Page, table: string) =>
  page.evaluate(async (table) => {
    const rows = await window.pretendPhone?.record.all(
      `SELECT date FROM ${table} WHERE ownerId <> 'demo-user' ORDER BY date`,
      [],
    );
    return rows?.map(({ date }) => date);
  }, table);

test('assigns entries to the local day on a flight to New York and back', async () => {
  const { page, flyTo } = await openTravelling();
  const sent = new Map<string, { steps: number | null; timezone: string }>();
  page.on('request', (call) => {
    if (!call.url().endsWith('/progress')) return;
    for (const day of call.postDataJSON().days ?? call.postDataJSON()) sent.set(day.date, day);
  });
  await page.evaluate(() => {
    window.pretendPhone?.steps.forget();
    window.pretendPhone?.sound.hear({ like: 'breathing' });
    window.pretendPhone?.permissions.set('microphone', 'granted');
    window.pretendPhone?.permissions.set('notifications', 'granted');
    window.pretendPhone?.clock.set(new Date('2027-01-10T22:30'));
  });
  await signInAs(page, 'נועה לוי');
  await introduce(page, 'נועה');
  await connectSteps(page);
  await openTab(page, 'vitamins-tab');
  await addMedicine(page, 'אליקוויס', '0800');
  await sleepEightHours(page);

  await lookAt(page, '2027-01-11T08:10');
  await walk(page, 1000);
  await openTab(page, 'vitamins-tab');
  await press(page, `${he.supplements.tookAction}, אליקוויס`);
  await sees(page, he.supplements.logged);
  await setAlarm(page, '07:00');
  await lookAt(page, '2027-01-11T08:30');

  // In Jerusalem it is already the next day.
  await flyTo('America/New_York');
  await lookAt(page, '2027-01-11T17:00');
  await expect.poll(() => nextAlarm(page)).toBe('2027-01-12 07:00');
  await walk(page, 1500);
  await lookAt(page, '2027-01-11T18:00');
  await page.getByText(he.supplements.taken, { exact: true }).waitFor();
  const take = page.getByRole('button', { name: `${he.supplements.tookAction}, אליקוויס` });
  await take.waitFor({ state: 'detached' });
  await openTab(page, 'index');
  await sees(page, '2,500');
  await train(page);

  await lookAt(page, '2027-01-12T20:00');
  await walk(page, 6000);
  await lookAt(page, '2027-01-12T22:00');
  await sleepEightHours(page);
  await lookAt(page, '2027-01-13T09:00');
  await walk(page, 500);
  await lookAt(page, '2027-01-13T10:00');
  // The steps have to be read in the time zone in which they were taken.
  await openTab(page, 'index');
  await inFront(page, page.getByText('500', { exact: true })).waitFor();

  await flyTo('Asia/Jerusalem');
  await lookAt(page, '2027-01-14T09:00');
  await expect.poll(() => nextAlarm(page)).toBe('2027-01-15 07:00');
  await walk(page, 2000);
  await lookAt(page, '2027-01-14T10:00');
  await openTab(page, 'index');
  await sees(page, '2,000');

  expect(await daysOf(page, 'supplement_log')).toEqual(['2027-01-11']);
  expect(await daysOf(page, 'workout_session')).toEqual(['2027-01-11']);
  expect(await daysOf(page, 'sleep_night')).toEqual(['2027-01-11', '2027-01-13']);
  await page.goto('/steps');
  for (const steps of ['2,500', '6,000', '500', '2,000'])
    await sees(page, `${steps} ${he.common.steps}`);
  await expect
    .poll(() => [...sent.values()].map(({ steps }) => steps).filter(Boolean))
    .toEqual([2500, 6000, 500, 2000]);
});
