import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { he } from '@/i18n/he';
import { dateKeyOf } from '@/store/days';
import { beginAs, openApp } from './app';
import { PLACE } from './browser';
import { connectSteps, introduce, lookAt, press, sees, signInAs } from './people';

declare global {
  interface Window {
    /** How many sounds were played on this page. */
    heard?: number;
  }
}

function listen() {
  window.heard = 0;
  const { play } = HTMLMediaElement.prototype;
  HTMLMediaElement.prototype.play = function () {
    if (this instanceof HTMLAudioElement) window.heard = (window.heard ?? 0) + 1;
    return play.call(this);
  };
}

const scoreOf = (page: Page) => page.getByText('ניקוד היום').first().locator('..').innerText();

async function begin(page: Page) {
  await press(page, 'הבנתי, להמשיך בכל זאת');
  await press(page, 'מתחילים');
  await sees(page, 'שלב 1 מתוך');
}

test('the workout of the day is done with a break in it, and the day counts it', async () => {
  const page = await openApp();
  // Soon after midnight there would be no steps yet, and so no score.
  await page.evaluate(() => window.pretendPhone?.steps.walk(3000));
  await signInAs(page, 'נועה לוי');
  await introduce(page, 'נועה');
  // Right after midnight nobody has taken a step, and the day would wait for one.
  await lookAt(page, `${dateKeyOf(new Date(), PLACE.timezoneId)}T12:00`);
  await connectSteps(page);
  await expect.poll(() => scoreOf(page)).toContain('ממתין לנתונים');
  for (const habit of ['הצצה בתוכנית היום', 'סיכום היום']) await press(page, habit);

  await page.getByTestId('tab-workout').click();
  await press(page, 'לצפייה באימון ולהתחלה');
  await page.evaluate(listen);
  await press(page, 'התאמת התרגילים, המנוחות והקול');
  await page.getByRole('switch', { name: 'צלילים עדינים' }).click();
  await begin(page);
  const finish = page.getByTestId('workout-complete-step');
  await finish.click();
  await sees(page, 'שלב 2 מתוך');
  await expect.poll(() => page.evaluate(() => window.heard)).toBe(1);

  await press(page, 'השהיה');
  await sees(page, 'לוקחים רגע');
  await page.reload();
  await sees(page, 'שלב 2 מתוך');
  await sees(page, 'לוקחים רגע');
  await press(page, 'המשך');
  await press(page, 'השלב הבא בלי סימון ביצוע');
  await sees(page, 'שלב 3 מתוך');
  await press(page, 'עצירה');

  await sees(page, 'מה בוצע בפועל?');
  await page.getByRole('checkbox', { checked: false }).first().click();
  await page.getByText(/^2 מתוך/).waitFor();
  await press(page, 'מתאים');
  await press(page, 'סיום ואישור');
  await sees(page, 'זמן שהקדשת לעצמך');
  await press(page, 'סיום');
  await expect.poll(() => scoreOf(page)).toMatch(/\d/);
});

test('a step that is measured in time leads to the next one by itself', async () => {
  const page = await beginAs('איתן מזרחי');
  await page.emulateMedia({ reducedMotion: 'reduce' });
  await page.goto('/workout/chair-wakeup');
  await begin(page);
  expect(await page.getByTestId('exercise-demo-poster').count()).toBe(1);
  expect(await page.getByTestId('exercise-demo-video').count()).toBe(0);
  // After the countdown.
  await page.getByText(he.workoutStudio.phase.work, { exact: true }).waitFor();
  await page.evaluate(() => window.pretendPhone?.clock.pass(45_000));
  await sees(page, 'שלב 2 מתוך 5');
  // For who only hears what changes.
  await page.getByText(/^מנוחה, \d+ שניות\. /).waitFor({ state: 'attached' });
  await sees(page, '1 מתוך 5 בוצע');
});
