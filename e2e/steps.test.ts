import { expect, test } from 'vitest';
import { he } from '@/i18n/he';
import { dateKeyOf } from '@/store/days';
import { connectSteps, introduce, press, sees, signInAs } from '../tools/browser/people';
import { openApp } from './app';

test('counts no days before the sign-up, although the phone has steps for them', async () => {
  const page = await openApp();
  const sent = new Set<string>();
  page.on('request', (call) => {
    if (!call.url().endsWith('/progress')) return;
    for (const { date } of call.postDataJSON().days) sent.add(date);
  });
  await signInAs(page, 'נועה לוי');
  await introduce(page, 'נועה');
  await connectSteps(page);
  await page.getByTestId('tab-insights').click();
  await sees(page, he.uiJournal.stepsAverage);
  const persistence = page.getByText(he.friends.persistenceDays).last().locator('../..');
  await expect.poll(() => persistence.innerText()).toContain(he.common.noData);
  await expect.poll(() => [...sent]).toEqual([dateKeyOf(new Date(), 'Asia/Jerusalem')]);
});

test('counts only the chosen source on the day when it changes', async () => {
  const page = await openApp();
  await page.evaluate(() => {
    window.pretendPhone?.permissions.set('activity', 'granted');
    window.pretendPhone?.steps.forget();
    window.pretendPhone?.steps.walk(6000);
  });
  await signInAs(page, 'נועה לוי');
  await introduce(page, 'נועה');
  await connectSteps(page);
  await sees(page, '6,000');
  await page.goto('/settings/health');
  await press(page, he.health.androidSourceChoose);
  await sees(page, he.health.androidRecorderLimits);
  await page.evaluate(() => {
    window.pretendPhone?.application.leave();
    window.pretendPhone?.steps.walk(6500);
    window.pretendPhone?.application.open();
  });
  await page.goto('/');
  await sees(page, '6,500');
});
