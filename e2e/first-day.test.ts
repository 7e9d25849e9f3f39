import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { he } from '@/i18n/he';
import { connectSteps, introduce, press, sees, signInAs, signOut } from '../tools/browser/people';
import { beginAs, newPhone, openApp } from './app';

/** Row counts of the example profile. */
function demoRows(page: Page) {
  return page.evaluate(async () => {
    const rows = window.pretendPhone?.record.all(
      `SELECT (SELECT COUNT(*) FROM beverage_entry WHERE ownerId = 'demo-user') AS drinks,
              (SELECT COUNT(*) FROM body_measurement WHERE ownerId = 'demo-user') AS weights,
              (SELECT COUNT(*) FROM day_plan WHERE ownerId = 'demo-user') AS plans`,
      [],
    );
    return (await rows)?.[0];
  });
}

test('keeps the entries of a first day after a reload, and leaves the example profile alone', async () => {
  const page = await openApp();
  await page.getByRole('button', { name: he.auth.continueWithGoogle }).waitFor();
  const before = await demoRows(page);

  await signInAs(page, 'נועה לוי');
  await introduce(page, 'נועה');
  await connectSteps(page);

  await sees(page, 'נועה');
  await press(page, `+ ${he.hydration.addCup} 200`);
  await sees(page, `200 ${he.common.ml}`);
  await page.getByPlaceholder(he.weightTracking.inputPlaceholder).fill('68.4');
  await press(page, he.today.weightQuickAdd);
  await sees(page, '68.4');
  await press(page, he.habit.daySummary);
  await press(page, he.today.restToday);
  await sees(page, he.today.restTodayOn);

  await page.reload();
  await sees(page, `200 ${he.common.ml}`);
  await sees(page, '68.4');
  await sees(page, he.today.restTodayOn);
  await page.getByRole('button', { name: he.habit.daySummary, pressed: true }).waitFor();

  await signOut(page);
  expect(await demoRows(page)).toEqual(before);
});

test('shows and extends the record while the server cannot be reached', async () => {
  const page = await beginAs('איתן מזרחי');
  await press(page, `+ ${he.hydration.addCup} 200`);
  await sees(page, `200 ${he.common.ml}`);

  await page.route('**/api/**', (call) => call.abort());
  await page.reload();
  await sees(page, 'איתן');
  await sees(page, `200 ${he.common.ml}`);
  await press(page, `+ ${he.hydration.addCup} 200`);
  await sees(page, `400 ${he.common.ml}`);
  await page.reload();
  await sees(page, `400 ${he.common.ml}`);
});

test('shows nothing of the previous account after another sign-in', async () => {
  const page = await beginAs('מאיה פרידמן');
  await press(page, `+ ${he.hydration.addCup} 200`);
  await sees(page, `200 ${he.common.ml}`);
  for (const tab of ['steps-tab', 'insights', 'screen-time-tab']) {
    await page.getByTestId(`tab-${tab}`).click();
  }
  await signOut(page);

  await signInAs(page, 'נועה לוי');
  await introduce(page, 'נועה');
  await press(page, he.onboarding.permissionsContinue);
  await sees(page, `0 ${he.common.ml}`);
  expect(await page.getByText('מאיה').count()).toBe(0);
});

test('shows counted steps on Today, in the steps section and in the notification', async () => {
  const page = await openApp();
  await page.evaluate(() => {
    window.pretendPhone?.steps.forget();
    window.pretendPhone?.permissions.set('notifications', 'granted');
  });
  await signInAs(page, 'איתן מזרחי');
  await introduce(page, 'איתן');
  await connectSteps(page);
  await page.evaluate(() => window.pretendPhone?.steps.walk(6543));
  await page.reload();

  await sees(page, '6,543');
  await page.getByTestId('tab-steps-tab').click();
  await page.getByText('6,543').last().waitFor();
  await press(page, he.stepsDashboard.notificationEnable);
  await expect
    .poll(() => page.evaluate(() => window.pretendPhone?.notifications.entries()[0]?.body))
    .toContain('6,543');
});

test('refuses a second tab until the first one is closed', async () => {
  const context = await newPhone();
  const [first, second] = [await context.newPage(), await context.newPage()];
  await first.goto('/');
  await first.getByRole('button', { name: he.auth.continueWithGoogle }).waitFor();
  await second.goto('/');
  await sees(second, he.startUp.otherTabTitle);

  await first.close();
  await press(second, he.common.retry);
  await second.getByRole('button', { name: he.auth.continueWithGoogle }).waitFor();
});
