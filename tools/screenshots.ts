import type { Page } from 'playwright-core';
import { he } from '@/i18n/he';
import { dateKeyOf } from '@/store/days';
import { liveIn } from '@/testing/lived/live-in-page';
import { openBrowser, PHONE, PLACE } from './browser/launch';
import {
  beginWorkout,
  connectSteps,
  inFront,
  introduce,
  lookAt,
  openTab,
  signInAs,
} from './browser/people';
import { serve } from './browser/server';
import { buildPage } from './build-page';

/** Takes the README's screenshots, with a record of three weeks. */
const today = dateKeyOf(new Date(), PLACE.timezoneId);

async function capture(page: Page, name: string) {
  // Lets animations end.
  await page.waitForTimeout(1500);
  await page.screenshot({ path: `docs/${name}.png` });
}

const scrollTo = (page: Page, title: string) =>
  inFront(page, page.getByRole('heading', { name: title, exact: true })).evaluate((heading) => {
    heading.style.scrollMarginTop = '12px';
    heading.scrollIntoView();
  });

/** Replaces today's steps by walks of the phone, which alone tells how many came after waking. */
const walkToday = (page: Page) =>
  page.evaluate(async (today) => {
    const { record, steps } = window.pretendPhone ?? {};
    const midnight = new Date(`${today}T00:00`).toISOString();
    await record?.run('DELETE FROM health_sample WHERE "startAt" >= ?', [midnight]);
    steps?.walk(2914, new Date(`${today}T08:10`));
    steps?.walk(1586, new Date(`${today}T12:40`));
    steps?.walk(3042, new Date(`${today}T17:30`));
  }, today);

buildPage();
const { address, close } = await serve();
const browser = await openBrowser();
try {
  const page = await browser.newPage({ viewport: PHONE, deviceScaleFactor: 2, ...PLACE });
  await page.goto(address);
  await page.evaluate(() => window.pretendPhone?.steps.forget());
  await signInAs(page, 'נועה לוי');
  await introduce(page, 'נועה');
  await connectSteps(page);
  await liveIn(page, 21, today);
  await walkToday(page);

  await lookAt(page, `${today}T18:20`);
  await page.reload();
  await page.getByTestId('tab-index').waitFor();
  await capture(page, 'today');

  await lookAt(page, `${today}T21:00`);
  await openTab(page, 'journal');
  await scrollTo(page, he.journal.meals);
  await capture(page, 'meals');

  await lookAt(page, `${today}T07:30`);
  await openTab(page, 'sleep-tab');
  await scrollTo(page, he.sleep.nightGraphTitle);
  await capture(page, 'night');

  await page.goto(`${address}/workout/chair-wakeup`);
  await beginWorkout(page);
  await page.getByText(he.workoutStudio.phase.work, { exact: true }).waitFor();
  await page.getByTestId('exercise-mode-video').dispatchEvent('click');
  await page.evaluate(() => window.pretendPhone?.clock.pass(14_000));
  await capture(page, 'workout');
} finally {
  await browser.close();
  await close();
}
