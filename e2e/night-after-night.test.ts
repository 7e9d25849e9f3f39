/*
 * Puts one phone through four nights and compares the alarm times and the reported durations.
 * goToBed starts a night, sleep lets the hours pass and tells when the alarm rang, and sleptHours
 * reads the report once the alarm is dismissed. The calm night comes first because the restless
 * one is measured against it.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { fill } from '@/i18n/fill';
import { he } from '@/i18n/he';
import { inFront, lookAt, press, sees } from '../tools/browser/people';
import { beginAs } from './app';

/** Within half an hour before the alarm time. */
const EARLY = /^06:[345]\d$/;

type Course = 'calm' | 'restless';

/** Starts the night at that time. */
async function goToBed(page: Page, evening: string) {
  await lookAt(page, evening);
  await press(page, he.sleep.goodNight);
  // Tracking and recording must both have begun before a caller lets the hours pass.
  await sees(page, he.sleep.tracking);
  await sees(page, he.sleep.recordingNow);
}

/** Returns the time at which the phone rings, or null if it doesn't. */
const sleep = (page: Page, course: Course, hours = 10) =>
  page.evaluate(
    async ([course, hours]) => {
      // The hours are an upper limit: ten from 23:10 would last until 09:10, but the alarm ends
      // the night sooner, and the page's clock is read at that moment.
      const slept = await window.pretendPhone?.night.sleep({ hours, course });
      return slept?.wokenByAlarm ? new Date().toTimeString().slice(0, 5) : null;
    },
    [course, hours] as const,
  );

/** The estimated duration in the night's report, in hours. */
async function sleptHours(page: Page): Promise<number> {
  const title = inFront(page, page.getByText(he.sleep.reportSleepDuration, { exact: true }));
  const told = await title.locator('xpath=following-sibling::*[1]').innerText();
  // A text with "7:30" becomes 7 and 30, and then 7.5 hours; without a colon the number counts as
  // whole hours.
  const [hours = 0, minutes = 0] = told
    .replace(/[^\d:]/g, '')
    .split(':')
    .map(Number);
  return hours + minutes / 60;
}

test('measures calm, restless and interrupted nights, and wakes in time after each', async () => {
  const page = await beginAs('נועה לוי');
  await page.evaluate(() => {
    window.pretendPhone?.clock.set(new Date('2027-01-03T22:00'));
    window.pretendPhone?.permissions.set('microphone', 'granted');
    window.pretendPhone?.permissions.set('notifications', 'granted');
    window.pretendPhone?.sound.hear({ like: 'breathing' });
  });
  await page.getByTestId('tab-sleep-tab').click();
  await page.getByRole('switch', { name: `${he.sleep.alarmAt} 07:00` }).click();

  await goToBed(page, '2027-01-03T23:10');
  const calm = await sleep(page, 'calm');
  expect(calm).toMatch(EARLY);
  await press(page, he.sleep.alarmDismiss);
  const calmHours = await sleptHours(page);
  expect(calmHours).toBeGreaterThan(6.5);

  // A night started after the early alarm rings at the alarm time itself.
  await page.getByRole('button', { name: he.sleep.goodNight }).last().click();
  await sees(page, he.sleep.tracking);
  // The clock still stands between 06:30 and 06:59, where the first alarm left it, so two hours
  // are enough to pass 07:00.
  expect(await sleep(page, 'calm', 2)).toMatch(/^07:0\d$/);
  await press(page, he.sleep.alarmDismiss);

  await goToBed(page, '2027-01-04T23:10');
  const restless = await sleep(page, 'restless');
  expect(restless).toMatch(EARLY);
  await press(page, he.sleep.alarmDismiss);
  // Polled because the report of an earlier night may still be in front.
  await expect.poll(() => sleptHours(page)).toBeLessThan(calmHours - 0.5);

  // The application is killed at three and opened again.
  await goToBed(page, '2027-01-05T23:10');
  const inTwoHours = { like: 'snoring', minutes: 10 } as const;
  await page.evaluate((snoring) => {
    // The time is read in the page, which has the pretend clock: two hours after 23:10 the snoring
    // starts at 01:10, and it is over at 01:20, before the interruption.
    window.pretendPhone?.sound.hear({ ...snoring, at: Date.now() + 7_200_000 });
  }, inTwoHours);
  // From 23:10, 3.9 hours are 3 hours and 54 minutes, so the page is left at 03:04. The first
  // recorded segment is therefore expected to end at 03:0 and some digit.
  await sleep(page, 'calm', 3.9);
  const address = page.url();
  await page.goto('about:blank');
  await page.goto(address);
  // Nobody says good night again, so tracking has to go on by itself after the reload.
  await sees(page, he.sleep.tracking);
  const killed = await sleep(page, 'restless');
  expect(killed).toMatch(EARLY);
  await press(page, he.sleep.alarmDismiss);
  expect(await sleptHours(page)).toBeGreaterThan(5.5);
  await press(page, he.sleep.showSoundDetails);
  await sees(
    page,
    new RegExp(
      fill(he.sleep.recordingSegmentRange, { number: '1', from: '.*23:10.*', to: '.*03:0' }),
    ),
  );
  await sees(page, new RegExp(`^${he.sleep.soundSnore}`));
  await press(page, new RegExp(he.sleep.recordingPlaySegment));
  await sees(page, he.sleep.recordingStop);
});
