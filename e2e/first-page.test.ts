import type { Browser } from 'playwright-core';
import { afterAll, beforeAll, expect, inject, test } from 'vitest';
import { openBrowser, PHONE } from './browser';

let browser: Browser;
beforeAll(async () => {
  browser = await openBrowser();
});
afterAll(() => browser.close());

test('the page opens in Hebrew, from right to left', async () => {
  const page = await browser.newPage({ viewport: PHONE });
  const faults: string[] = [];
  page.on('pageerror', (error) => faults.push(error.message));

  await page.goto(inject('address'));

  await page.getByText(/[א-ת]/).first().waitFor();
  expect(await page.locator('html').getAttribute('dir')).toBe('rtl');
  expect(faults).toEqual([]);
});
