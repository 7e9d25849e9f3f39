import { existsSync } from 'node:fs';
import sparticuz from '@sparticuz/chromium';
import { type Browser, chromium } from 'playwright-core';

const INSTALLED = [
  process.env.CHROMIUM,
  '/usr/bin/chromium',
  '/usr/bin/chromium-browser',
  '/usr/bin/google-chrome',
];

export const PHONE = { width: 412, height: 915 };

/** A browser of the machine is much faster; the one that npm brings works everywhere else. */
export async function openBrowser(): Promise<Browser> {
  const installed = INSTALLED.find((path) => path && existsSync(path));
  return chromium.launch({ executablePath: installed ?? (await sparticuz.executablePath()) });
}
