import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { beginAs } from './app';
import { press } from './people';

const takeFromTray = (page: Page) =>
  page.evaluate(async () => {
    const tray = window.pretendPhone?.notifications;
    await tray?.press(tray.entries()[0]?.id ?? '', 'ovra-supplement-taken');
  });

test('a medicine that is taken from the tray after midnight, with the page closed, is logged once on its day', async () => {
  const page = await beginAs('נועה לוי');
  await page.evaluate(() => {
    window.pretendPhone?.permissions.set('notifications', 'granted');
    window.pretendPhone?.clock.set(new Date('2027-01-03T22:00'));
  });

  await page.getByTestId('tab-vitamins-tab').click();
  await press(page, 'הוספת ויטמין או כדור קבוע');
  await press(page, 'תרופה קבועה');
  await page.getByLabel('שם הוויטמין או התרופה').fill('אקמול');
  await page.getByLabel('שעה 1').fill('2355');
  await press(page, 'שמירת הפריט והתזכורת');
  await page.getByText('הפריט נשמר בשגרה').waitFor();

  const address = page.url();
  await page.goto('about:blank');
  await page.goto(address);
  await page.evaluate(() => {
    window.pretendPhone?.application.leave();
    window.pretendPhone?.clock.set(new Date('2027-01-03T23:55:01'));
    window.pretendPhone?.clock.set(new Date('2027-01-04T00:20'));
  });
  await takeFromTray(page);
  const logged = await page.evaluate(() => {
    window.pretendPhone?.application.open();
    const query = 'SELECT date, slot, status, revision FROM supplement_log';
    return window.pretendPhone?.record.all(query, []);
  });
  const dose = { date: '2027-01-03', slot: 'reminder:23:55', status: 'taken', revision: 1 };
  expect(logged).toEqual([dose]);

  await page.getByTestId('tab-vitamins-tab').click();
  await page.getByRole('button', { name: 'לקחתי, אקמול' }).waitFor();
  await press(page, 'ליום הקודם');
  await page.getByText('נלקח', { exact: true }).waitFor();

  // With the application in front, the screen follows.
  await press(page, 'חזרה להיום');
  await page.getByRole('button', { name: 'לקחתי, אקמול' }).waitFor();
  await page.evaluate(() => window.pretendPhone?.clock.set(new Date('2027-01-04T23:55:01')));
  await takeFromTray(page);
  await page.getByText('נלקח', { exact: true }).waitFor();
  await page.getByTestId('tab-journal').click();
  await page.getByRole('button', { name: /תוספים.*✓.*אקמול/ }).waitFor();

  // A tap on the reminder itself leads to the dose.
  await page.evaluate(async () => {
    window.pretendPhone?.clock.set(new Date('2027-01-05T23:55:01'));
    const tray = window.pretendPhone?.notifications;
    await tray?.press(tray.entries()[0]?.id ?? '');
  });
  await page.getByRole('button', { name: 'לקחתי, אקמול' }).click();
  await page.getByText('התיעוד נשמר').waitFor();
});
