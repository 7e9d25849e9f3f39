import type { Browser, Page } from 'playwright-core';
import { inject } from 'vitest';
import { PHONE, PLACE } from './browser';

export async function openApp(browser: Browser, address = inject('address')): Promise<Page> {
  const page = await browser.newPage({ viewport: PHONE, ...PLACE });
  await page.goto(address);
  return page;
}

const press = (page: Page, name: string) => page.getByRole('button', { name }).first().click();

/** Signs in as a person would: the button, the provider's window, an account. */
export async function signInAs(page: Page, name: string) {
  const opened = page.waitForEvent('popup');
  await press(page, 'המשך עם Google');
  await (await opened).getByText(name).click();
}

/** Answers the questions of the first start, with the name alone. */
export async function introduce(page: Page, firstName: string) {
  await press(page, 'מתחילים');
  await page.getByPlaceholder('שם פרטי').fill(firstName);
  for (const _ of ['name', 'details', 'goal', 'equipment', 'sharing']) await press(page, 'הבא');
}

/** Goes from the last question by way of the permissions, and lets the phone's steps be read. */
export async function connectSteps(page: Page) {
  await press(page, 'פתיחת מרכז ההרשאות');
  await press(page, 'בדיקת מקור ואישור צעדים');
  await page.getByText('מחובר').first().waitFor();
  await press(page, 'חזרה');
  await press(page, 'המשך לאפליקציה');
}

export async function signOut(page: Page) {
  await page.getByTestId('tab-index').click();
  await press(page, 'פתיחת הפרופיל');
  // Other screens that were seen before have settings of their own.
  await page.getByRole('button', { name: 'הגדרות', exact: true }).last().click();
  await press(page, 'חשבון ונתונים');
  await press(page, 'יציאה');
  await press(page, 'יציאה עכשיו');
  await page.getByRole('button', { name: 'המשך עם Google' }).waitFor();
}
