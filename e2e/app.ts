import type { Browser, BrowserContext, Page } from 'playwright-core';
import { afterAll, beforeAll, inject } from 'vitest';
import { openBrowser, PHONE, PLACE } from './browser';
import { introduce, press, signInAs } from './people';

/** One for all tests of a file. */
let browser: Browser;
beforeAll(async () => {
  browser = await openBrowser();
});
afterAll(() => browser.close());

/** A phone of its own, which may have several pages. */
export const newPhone = (): Promise<BrowserContext> =>
  browser.newContext({ viewport: PHONE, ...PLACE });

export async function openApp(address = inject('address')): Promise<Page> {
  const page = await (await newPhone()).newPage();
  await page.goto(address);
  return page;
}

/** Signs in, answers the first questions and goes on to Today. */
export async function beginAs(name: string, address?: string): Promise<Page> {
  const page = await openApp(address);
  await signInAs(page, name);
  await introduce(page, name);
  await press(page, 'המשך לאפליקציה');
  return page;
}
