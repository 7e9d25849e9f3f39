import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { he } from '@/i18n/he';
import { dateKeyOf } from '@/store/days';
import { PLACE } from '../tools/browser/launch';
import {
  beginWorkout,
  connectSteps,
  introduce,
  lookAt,
  press,
  sees,
  signInAs,
  stepOf,
} from '../tools/browser/people';
import { beginAs, openApp } from './app';

declare global {
  interface Window {
    /** Number of sounds played on this page. */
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

const scoreOf = (page: Page) =>
  page.getByText(he.score.dailyScore).first().locator('..').innerText();

test('completes the workout of the day after a pause and a reload, and adds it to the score', async () => {
  const page = await openApp();
  // Without steps there would be no score.
  await page.evaluate(() => window.pretendPhone?.steps.walk(3000));
  await signInAs(page, 'נועה לוי');
  await introduce(page, 'נועה');
  // A test that runs right after midnight would see a day without steps.
  await lookAt(page, `${dateKeyOf(new Date(), PLACE.timezoneId)}T12:00`);
  await connectSteps(page);
  await expect.poll(() => scoreOf(page)).toContain(he.common.pendingData);
  for (const habit of [he.habit.reviewPlan, he.habit.daySummary]) await press(page, habit);

  await page.getByTestId('tab-workout').click();
  await press(page, he.workoutJourney.dailyAction);
  await page.evaluate(listen);
  await press(page, he.workoutLibrary.openSetup);
  await page.getByRole('switch', { name: he.workoutStudio.sounds }).click();
  await beginWorkout(page);
  const finish = page.getByTestId('workout-complete-step');
  await finish.click();
  await sees(page, stepOf(2));
  await expect.poll(() => page.evaluate(() => window.heard)).toBe(1);

  await press(page, he.workout.player.pause);
  await sees(page, he.workoutStudio.pausedTitle);
  await page.reload();
  await sees(page, stepOf(2));
  await sees(page, he.workoutStudio.pausedTitle);
  await press(page, he.workout.player.resume);
  await press(page, he.workoutStudio.skipStep);
  await sees(page, stepOf(3));
  await press(page, he.workout.player.stop);

  await sees(page, he.workout.player.summaryTitle);
  await page.getByRole('checkbox', { checked: false }).first().click();
  await page.getByText(new RegExp(`^2 ${he.common.of}`)).waitFor();
  await press(page, he.workout.player.difficultyRight);
  await press(page, he.workout.player.finish);
  await sees(page, he.workoutStudio.completionTitle);
  await press(page, he.common.done);
  await expect.poll(() => scoreOf(page)).toMatch(/\d/);
});

test('continues with the next step when a timed step is over', async () => {
  const page = await beginAs('איתן מזרחי');
  await page.emulateMedia({ reducedMotion: 'reduce' });
  await page.goto('/workout/chair-wakeup');
  await beginWorkout(page);
  await page.getByTestId('exercise-demo-poster').waitFor();
  expect(await page.getByTestId('exercise-demo-video').count()).toBe(0);
  // After the countdown.
  await page.getByText(he.workoutStudio.phase.work, { exact: true }).waitFor();
  await page.evaluate(() => window.pretendPhone?.clock.pass(45_000));
  await sees(page, `${stepOf(2)} 5`);
  await sees(page, `1 ${he.common.of} 5 ${he.workoutStudio.completed}`);
});
