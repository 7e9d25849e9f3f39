import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { beginAs } from './app';
import { inFront, openTab, press } from './people';

type Role = Parameters<Page['getByRole']>[0];

/** What a screen reader tells, and where the next key begins. */
const isAt = (page: Page, role: Role, name: string | RegExp) =>
  page.getByRole(role, { name, exact: true }).and(page.locator(':focus')).waitFor();

const pressByKey = (page: Page, name: string | RegExp) =>
  inFront(page, page.getByRole('button', { name, exact: true })).press('Enter');

test('who hears the screen goes on from what has opened, and after going back from what had opened it', async () => {
  const page = await beginAs('נועה לוי');
  await isAt(page, 'heading', /נועה/);

  await pressByKey(page, 'פתיחת הפרופיל');
  await isAt(page, 'heading', 'הפרופיל שלי');
  expect(await page.title()).toBe('הפרופיל שלי');
  await pressByKey(page, 'הגדרות');
  await isAt(page, 'heading', 'הגדרות');
  await pressByKey(page, 'חזרה');
  await isAt(page, 'button', 'הגדרות');
  await pressByKey(page, 'חזרה');
  await isAt(page, 'button', 'פתיחת הפרופיל');

  await openTab(page, 'vitamins-tab');
  await isAt(page, 'heading', 'ויטמינים ותרופות');
  await pressByKey(page, 'הוספת ויטמין או כדור קבוע');
  await isAt(page, 'heading', 'הוספת ויטמין או כדור קבוע');

  await openTab(page, 'weight-tab');
  await inFront(page, page.getByLabel('משקל בקילוגרמים')).fill('68.4');
  await press(page, 'שמירת מדידה');
  await press(page, 'עריכה');
  await pressByKey(page, /^מחיקה: .*68\.4/);
  await isAt(page, 'note', /^נמחק: .*68\.4/);
  await pressByKey(page, 'ביטול פעולה');
  await isAt(page, 'button', /^מחיקה: .*68\.4/);

  await page.reload();
  await expect.poll(() => page.title()).toBe('מעקב משקל');
  expect(await page.locator(':focus').count()).toBe(0);
});
