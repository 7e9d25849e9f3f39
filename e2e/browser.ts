import { existsSync } from 'node:fs';
import sparticuz from '@sparticuz/chromium';
import { type Browser, type BrowserContext, chromium } from 'playwright-core';

const INSTALLED = [
  process.env.CHROMIUM,
  '/usr/bin/chromium',
  '/usr/bin/chromium-browser',
  '/usr/bin/google-chrome',
];

export const PHONE = { width: 412, height: 915 };

/** A browser of the machine is much faster; the one that npm brings works everywhere else. */
async function executablePath(): Promise<string> {
  return INSTALLED.find((path) => path && existsSync(path)) ?? (await sparticuz.executablePath());
}

export async function openBrowser(): Promise<Browser> {
  return chromium.launch({ executablePath: await executablePath() });
}

/** The phone keeps the time of the people who use it, wherever the tests run. */
export const PLACE = { timezoneId: 'Asia/Jerusalem' };

/** Writes to the disk as people's browsers do; the others keep everything in memory. */
export async function keepProfile(folder: string): Promise<BrowserContext> {
  return chromium.launchPersistentContext(folder, {
    executablePath: await executablePath(),
    viewport: PHONE,
    ...PLACE,
  });
}
