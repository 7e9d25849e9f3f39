import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { he } from '@/i18n/he';
import { addDays, dateKeyOf } from '@/store/days';
import { PLACE } from '../tools/browser/launch';
import { introduce, lookAt, press, sees, signInAs, signOut } from '../tools/browser/people';
import { openApp } from './app';

const today = dateKeyOf(new Date(), PLACE.timezoneId);
const [yesterday, tomorrow] = [addDays(today, -1), addDays(today, 1)];

/** Presses the button in the frame around the phone. */
async function fill(page: Page, answer: string) {
  await page.goto('/phone');
  await page.getByRole('button', { name: 'מילוי הנתונים' }).click();
  await page.getByText(answer).waitFor();
}

/** Counts the entries of each day, by table and date, for each owner. */
const countEntries = (page: Page) =>
  page.evaluate(async () => {
    const tables = [
      'meal',
      'beverage_entry',
      'supplement_log',
      'cigarette_entry',
      'sleep_night',
      'night_sound',
    ];
    const counts = tables.map(
      (table) => `SELECT ownerId, '${table} ' || date AS day, COUNT(*) AS count
        FROM ${table} WHERE ownerId <> 'demo-user' GROUP BY ownerId, date`,
    );
    const rows = (await window.pretendPhone?.record.all(counts.join(' UNION ALL '), [])) ?? [];
    const owners = Map.groupBy(rows, ({ ownerId }) => ownerId);
    return [...owners.values()].map((days) =>
      Object.fromEntries(days.map(({ day, count }) => [day, count])),
    );
  });

test('fills the record up to now, around what was entered, as often as wanted', async () => {
  const page = await openApp();
  await lookAt(page, `${today}T09:30`);
  await fill(page, 'קודם נכנסים לחשבון');
  await page.goto('/');
  await signInAs(page, 'נועה לוי');
  await page.getByRole('button', { name: he.onboarding.start }).waitFor();
  await fill(page, 'קודם עונים באפליקציה');

  await page.goto('/');
  await introduce(page, 'נועה');
  await press(page, he.onboarding.permissionsContinue);
  await press(page, `+ ${he.hydration.addCup} 200`);
  await page.getByPlaceholder(he.weightTracking.inputPlaceholder).fill('68.4');
  await press(page, he.today.weightQuickAdd);
  await sees(page, `68.4 ${he.common.kg}`);
  await fill(page, 'הנתונים נוספו');
  const phone = page.frameLocator('iframe');
  await phone.getByText(`68.4 ${he.common.kg}`).waitFor();
  await phone.getByText(`200 ${he.common.ml} ${he.common.of}`).waitFor();

  await page.goto('/');
  const [first] = await countEntries(page);
  expect(first).toMatchObject({
    [`meal ${today}`]: 1,
    [`beverage_entry ${today}`]: 1,
    [`supplement_log ${today}`]: 3,
    [`sleep_night ${today}`]: 1,
    [`meal ${yesterday}`]: 4,
  });
  await fill(page, 'הנתונים נוספו');
  await page.goto('/');
  expect(await countEntries(page)).toEqual([first]);

  await lookAt(page, `${tomorrow}T09:30`);
  await fill(page, 'הנתונים נוספו');
  await page.goto('/');
  const [next] = await countEntries(page);
  expect(next).toMatchObject({
    ...first,
    [`meal ${today}`]: 4,
    [`cigarette_entry ${today}`]: expect.any(Number),
    [`supplement_log ${today}`]: 6,
    [`meal ${tomorrow}`]: 1,
  });

  await signOut(page);
  await signInAs(page, 'איתן מזרחי');
  await introduce(page, 'איתן');
  await press(page, he.onboarding.permissionsContinue);
  await fill(page, 'הנתונים נוספו');
  await page.goto('/');
  const both = await countEntries(page);
  expect(both).toContainEqual(next);
  expect(both.map((days) => days[`sleep_night ${today}`])).toEqual([1, 1]);

  const secondTab = await page.context().newPage();
  await fill(secondTab, 'הנתונים לא נוספו');
});
