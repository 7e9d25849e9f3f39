import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { beginAs, newPhone, openApp } from './app';
import { connectSteps, introduce, press, sees, signInAs, signOut } from './people';

/** How many rows of each kind belong to the example owner. */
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

test('a new person signs in, connects the steps and writes down a first day', async () => {
  const page = await openApp();
  await page.getByRole('button', { name: 'המשך עם Google' }).waitFor();
  const before = await demoRows(page);

  await signInAs(page, 'נועה לוי');
  await introduce(page, 'נועה');
  await connectSteps(page);

  await sees(page, 'נועה');
  await press(page, '+ כוס 200');
  await sees(page, '200 מ״ל');
  await page.getByPlaceholder('לדוגמה 74.5').fill('68.4');
  await press(page, 'שמירת מדידה');
  await sees(page, '68.4');
  await press(page, 'סיכום היום');
  await press(page, 'היום אני נח');
  await sees(page, 'יום מנוחה');

  await page.reload();
  await sees(page, '200 מ״ל');
  await sees(page, '68.4');
  await sees(page, 'יום מנוחה');
  await page.getByRole('button', { name: 'סיכום היום', pressed: true }).waitFor();

  await signOut(page);
  expect(await demoRows(page)).toEqual(before);
});

test('without the server a person finds their own record, and goes on writing it', async () => {
  const page = await beginAs('איתן מזרחי');
  await press(page, '+ כוס 200');
  await sees(page, '200 מ״ל');

  await page.route('**/api/**', (call) => call.abort());
  await page.reload();
  await sees(page, 'איתן');
  await sees(page, '200 מ״ל');
  await press(page, '+ כוס 200');
  await sees(page, '400 מ״ל');
  await page.reload();
  await sees(page, '400 מ״ל');
});

test('the next person on the same phone sees nothing of the one before', async () => {
  const page = await beginAs('מאיה פרידמן');
  await press(page, '+ כוס 200');
  await sees(page, '200 מ״ל');
  for (const tab of ['steps-tab', 'insights', 'screen-time-tab']) {
    await page.getByTestId(`tab-${tab}`).click();
  }
  await signOut(page);

  await signInAs(page, 'נועה לוי');
  await introduce(page, 'נועה');
  await press(page, 'המשך לאפליקציה');
  await sees(page, '0 מ״ל');
  expect(await page.getByText('מאיה').count()).toBe(0);
});

test('steps that the phone counts arrive, stay, and show in the notification', async () => {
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
  await press(page, 'הפעלת ההתראה');
  await expect
    .poll(() => page.evaluate(() => window.pretendPhone?.notifications.entries()[0]?.body))
    .toContain('6,543');
});

test('a second tab says that the application is open, and takes over once the first is closed', async () => {
  const context = await newPhone();
  const [first, second] = [await context.newPage(), await context.newPage()];
  await first.goto('/');
  await first.getByRole('button', { name: 'המשך עם Google' }).waitFor();
  await second.goto('/');
  await sees(second, 'האפליקציה כבר פתוחה');

  await first.close();
  await press(second, 'ניסיון חוזר');
  await second.getByRole('button', { name: 'המשך עם Google' }).waitFor();
});
