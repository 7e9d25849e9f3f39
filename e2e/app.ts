import type { Browser, BrowserContext, Page } from 'playwright-core';
import { afterAll, beforeAll } from 'vitest';
import { openBrowser, PHONE, PLACE } from './browser';
import { introduce, press, signInAs } from './people';
import { serve } from './server';

/** For all tests of a file, which share neither accounts nor answers with those of another. */
let browser: Browser;
let address: string;
let leave: () => Promise<void>;
beforeAll(async () => {
  [address, leave] = await serve();
  browser = await openBrowser();
});
afterAll(async () => {
  await browser.close();
  await leave();
});

/** A phone of its own, which may have several pages. */
export const newPhone = (): Promise<BrowserContext> =>
  browser.newContext({ baseURL: address, viewport: PHONE, ...PLACE });

export async function openApp(): Promise<Page> {
  const page = await (await newPhone()).newPage();
  await page.goto('/');
  return page;
}

/** A phone that begins in Jerusalem, and takes over the clock of wherever its owner flies. */
export async function openTravelling() {
  const page = await (await browser.newContext({ baseURL: address, viewport: PHONE })).newPage();
  const journey = await page.context().newCDPSession(page);
  const flyTo = (timezoneId: string) =>
    journey.send('Emulation.setTimezoneOverride', { timezoneId });
  await flyTo(PLACE.timezoneId);
  await page.goto('/');
  return { page, flyTo };
}

/** Leads to a page with nothing but the script on it, which is much quicker to open. */
export async function openScript(page: Page, content: string) {
  await page.route('**/a-page-of-its-own', (request) =>
    request.fulfill({ contentType: 'text/html', body: '<!doctype html><body></body>' }),
  );
  await page.goto('/a-page-of-its-own');
  await page.addScriptTag({ content });
}

/** Signs in, answers the first questions and goes on to Today. */
export async function beginAs(name: string): Promise<Page> {
  const page = await openApp();
  await signInAs(page, name);
  await introduce(page, name);
  await press(page, 'המשך לאפליקציה');
  return page;
}
