/*
 * Lives through a whole day in one test, from 22:50 the evening before to 21:40: sleep, weight,
 * vitamins, a meal, water, steps and a workout, then the summaries and the start of another night.
 * lookAt moves the clock forward between the parts, so they can't change places, and the evening's
 * step count rests on what was walked before.
 */
import { test } from 'vitest';
import { fill } from '@/i18n/fill';
import { he } from '@/i18n/he';
import { addDays, dateKeyOf } from '@/store/days';
import { liveIn } from '@/testing/lived/live-in-page';
import {
  choosePicture,
  connectSteps,
  introduce,
  lookAt,
  openTab,
  press,
  sees,
  signInAs,
  sleepEightHours,
  stepOf,
} from '../tools/browser/people';
import { openApp } from './app';

/**
 * The real date in Jerusalem, since around midnight the machine's own zone may already or still
 * have another one.
 */
const today = dateKeyOf(new Date(), 'Asia/Jerusalem');
const yesterday = addDays(today, -1);

test('records a whole day, from the night before to the next night', async () => {
  const page = await openApp();
  await page.evaluate(() => {
    const phone = window.pretendPhone;
    phone?.steps.forget();
    phone?.sound.hear({ like: 'breathing' });
    phone?.permissions.set('camera', 'granted');
    phone?.permissions.set('microphone', 'granted');
  });
  await signInAs(page, 'נועה לוי');
  await introduce(page, 'נועה');
  await connectSteps(page);
  await lookAt(page, `${yesterday}T22:50`);
  await liveIn(page, 21, yesterday);
  // The page is loaded anew after liveIn, so that the day starts from the history it leaves.
  await page.reload();

  // Eight hours from 22:50 end at 06:50, before the clock is set to 08:05.
  await sleepEightHours(page);

  await lookAt(page, `${today}T08:05`);
  await openTab(page, 'weight-tab');
  await page.getByLabel(he.weightTracking.inputLabel).fill('71,3');
  await press(page, he.weightTracking.save);
  await sees(page, he.weightTracking.saved);
  await openTab(page, 'vitamins-tab');
  await press(page, `${he.supplements.tookAction}, ויטמין D`);
  await press(page, `${he.supplements.tookAction}, ויטמין B12`);
  await sees(page, `${he.supplements.completedToday} 2`);

  await lookAt(page, `${today}T12:40`);
  await openTab(page, 'journal');
  await page.getByTestId('journal-meal-shortcuts').getByText(he.journal.photoMeal).click();
  await choosePicture(page, he.meal.takePhoto, 'shakshuka');
  await press(page, he.ai.consentAction);
  await press(page, he.common.next);
  await press(page, he.meal.confirmAndSave);
  await press(page, he.common.done);
  await page.getByTestId('journal-calories-total').getByText('429').waitFor();
  await openTab(page, 'index');
  await press(page, `+ ${he.hydration.addCup} 200`);
  await sees(page, `200 ${he.common.ml}`);

  await page.evaluate(() => window.pretendPhone?.steps.walk(8200));
  await lookAt(page, `${today}T17:10`);
  await openTab(page, 'workout');
  // The workout is continued, not started: completing one step leads to the fourth, and after
  // completing that one it can be finished.
  await press(page, he.workoutJourney.continueAction);
  await press(page, he.workout.player.resume);
  await page.getByTestId('workout-complete-step').click();
  await sees(page, `${stepOf(4)} 4`);
  await page.getByTestId('workout-complete-step').click();
  await press(page, he.workout.player.finish);
  await press(page, he.common.done);

  await lookAt(page, `${today}T21:40`);
  await openTab(page, 'index');
  await sees(page, '8,200');
  await press(page, he.habit.daySummary);
  await openTab(page, 'friends');
  await sees(page, 'משפחה בתנועה');
  await openTab(page, 'insights');
  const comparisons = [he.insights.stepsMore, he.insights.stepsLess];
  // Whether the steps went up or down depends on the history, so either sentence will do. The
  // figure in it becomes `.*`, and the two patterns are joined as alternatives.
  const anyOf = comparisons.map((text) => fill(text, { change: '.*' })).join('|');
  await sees(page, new RegExp(anyOf));
  await openTab(page, 'sleep-tab');
  await press(page, he.sleep.goodNight);
  await sees(page, he.sleep.recordingNow);
});
