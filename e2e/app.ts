import { cpSync, mkdtempSync } from 'node:fs';
import { join } from 'node:path';
import type { BrowserContext, BrowserContextOptions, Page } from 'playwright-core';
import { afterAll, beforeAll, onTestFinished } from 'vitest';
import { he } from '@/i18n/he';
import { openProfile, PLACE } from '../tools/browser/launch';
import { introduce, press, signInAs } from '../tools/browser/people';
import { serve } from '../tools/browser/server';

/** For all tests of a file, which share neither accounts nor answers with those of another. */
let server: Awaited<ReturnType<typeof serve>>;
beforeAll(async () => {
  server = await serve();
});
afterAll(() => server.close());

/** A last resort: whatever happens is waited for, and takes much longer on a busy machine. */
const PATIENCE_MS = 90_000;

/** No page lives long enough to gain what optimizing its code costs: half of the machine's time. */
const args = ['--js-flags=--liftoff-only --no-turbofan'];

const newFolder = () => mkdtempSync(join(server.folder, 'phone-'));

async function openPhone(folder: string, options: BrowserContextOptions = PLACE) {
  const phone = await openProfile(folder, { baseURL: server.address, args, ...options });
  phone.setDefaultTimeout(PATIENCE_MS);
  return phone;
}

async function openForTest(folder: string, options?: BrowserContextOptions) {
  const phone = await openPhone(folder, options);
  // A page that stays open goes on working, and takes the machine's time from the next test.
  onTestFinished(async ({ task }) => {
    if (task.result?.state === 'fail') await keepPictures(phone, task.id);
    await phone.close();
  });
  return phone;
}

/** Shows what the pages looked like when their test failed. */
async function keepPictures(phone: BrowserContext, test: string) {
  for (const [index, page] of phone.pages().entries()) {
    const path = `build/failed/${test}-${index}.png`;
    await page.screenshot({ path, timeout: 10_000 }).then(
      () => console.error(`${page.url()} looked like ${path}`),
      () => undefined,
    );
  }
}

/** A phone of its own for the test that asks, which may have several pages. */
export const newPhone = () => openForTest(newFolder());

async function openFirstPage(phone: BrowserContext): Promise<Page> {
  const page = await phone.newPage();
  await page.goto('/');
  return page;
}

export const openApp = async () => openFirstPage(await newPhone());

/** A phone that begins in Jerusalem, and takes over the clock of wherever its owner flies. */
export async function openTravelling() {
  const page = await (await openForTest(newFolder(), {})).newPage();
  const journey = await page.context().newCDPSession(page);
  const flyTo = (timezoneId: string) =>
    journey.send('Emulation.setTimezoneOverride', { timezoneId });
  await flyTo(PLACE.timezoneId);
  await page.goto('/');
  return { page, flyTo };
}

/**
 * Fills a phone once for several tests, in `beforeAll`. What it returns opens a copy of the phone,
 * and takes the server's accounts back to the same moment.
 */
export async function preparePhone(
  fill: (page: Page) => Promise<void>,
): Promise<() => Promise<Page>> {
  const folder = newFolder();
  const accounts = join(server.folder, 'prepared.db');
  const phone = await openPhone(folder);
  await fill(await openFirstPage(phone));
  await phone.close();
  server.save(accounts);

  return async () => {
    await server.restore(accounts);
    const copy = newFolder();
    cpSync(folder, copy, { recursive: true });
    return (await openForTest(copy)).newPage();
  };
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
  await press(page, he.onboarding.permissionsContinue);
  return page;
}
