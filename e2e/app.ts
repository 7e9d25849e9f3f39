import { cpSync, mkdtempSync } from 'node:fs';
import { join } from 'node:path';
import type { BrowserContext, BrowserContextOptions, Page } from 'playwright-core';
import { afterAll, beforeAll, onTestFinished } from 'vitest';
import { he } from '@/i18n/he';
import { openProfile, PLACE } from '../tools/browser/launch';
import { introduce, press, signInAs } from '../tools/browser/people';
import { serve } from '../tools/browser/server';

/** One server for each test file: files run in parallel and must not share accounts. */
let server: Awaited<ReturnType<typeof serve>>;
beforeAll(async () => {
  server = await serve();
});
afterAll(() => server.close());

/** Only a safety net: tests wait for events, which may take long on a busy machine. */
const PATIENCE_MS = 90_000;

/** Pages live too briefly for optimized code: compiling it took half of the CPU time. */
const args = ['--js-flags=--liftoff-only --no-turbofan'];

const newFolder = () => mkdtempSync(join(server.folder, 'phone-'));

async function openPhone(folder: string, options: BrowserContextOptions = PLACE) {
  const phone = await openProfile(folder, { baseURL: server.address, args, ...options });
  phone.setDefaultTimeout(PATIENCE_MS);
  return phone;
}

async function openForTest(folder: string, options?: BrowserContextOptions) {
  const phone = await openPhone(folder, options);
  // An open page keeps running timers and animations, which slows down the next test.
  onTestFinished(async ({ task }) => {
    if (task.result?.state === 'fail') await saveScreenshots(phone, task.name);
    await phone.close();
  });
  return phone;
}

/** Saves a screenshot of each page of a failed test. */
async function saveScreenshots(phone: BrowserContext, test: string) {
  for (const [index, page] of phone.pages().entries()) {
    const path = `build/failed/${test} ${index}.png`;
    await page.screenshot({ path, timeout: 10_000 }).then(
      () => console.error(`Screenshot of ${page.url()}: ${path}`),
      () => undefined,
    );
  }
}

/** A browser with empty storage, closed at the end of the test. */
export const newPhone = () => openForTest(newFolder());

async function openFirstPage(phone: BrowserContext): Promise<Page> {
  const page = await phone.newPage();
  await page.goto('/');
  return page;
}

export const openApp = async () => openFirstPage(await newPhone());

/** A phone whose time zone can be changed; it starts in Jerusalem. */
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
 * Prepares a phone once for several tests; call it in `beforeAll`. The returned function opens a
 * copy of that phone and restores the server's accounts to match it.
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

/** Runs a script on an empty page, which opens much faster than the application. */
export async function openScript(page: Page, content: string) {
  await page.route('**/a-page-of-its-own', (request) =>
    request.fulfill({ contentType: 'text/html', body: '<!doctype html><body></body>' }),
  );
  await page.goto('/a-page-of-its-own');
  await page.addScriptTag({ content });
}

/** Signs in, completes the set-up and opens Today. */
export async function beginAs(name: string): Promise<Page> {
  const page = await openApp();
  await signInAs(page, name);
  await introduce(page, name);
  await press(page, he.onboarding.permissionsContinue);
  return page;
}
