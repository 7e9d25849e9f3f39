import type { BrowserContext } from 'playwright-core';
import { expect, test } from 'vitest';
import { bundleForPage } from '../tools/bundle-for-page';
import { newPhone, openScript } from './app';

declare const night: typeof import('./whole-night-page');

/** A page with the sleep logic alone, without the application's screens. */
async function openPage(context: BrowserContext, content: string) {
  const page = await context.newPage();
  await openScript(page, content);
  await page.evaluate(() => night.open());
  return page;
}

const sleep = (hours: number) => window.pretendPhone?.night.sleep({ hours });

test('saves the whole night when the page was closed in the middle of it', async () => {
  const content = await bundleForPage({ entryPoints: ['e2e/whole-night-page.ts'] }, 'night');
  const context = await newPhone();
  const evening = await openPage(context, content);
  await evening.evaluate(async () => {
    const phone = window.pretendPhone;
    phone?.clock.set(new Date('2026-02-01T21:00:20Z'));
    phone?.permissions.set('microphone', 'granted');
    const after = (hours: number) => Date.now() + hours * 3_600_000;
    phone?.sound.hear(
      { like: 'breathing' },
      { like: 'snoring', at: after(1), minutes: 5 },
      { like: 'snoring', at: after(6), minutes: 5 },
    );
    await night.goodNight();
  });
  await evening.evaluate(sleep, 4);
  await evening.close();

  const morning = await openPage(context, content);
  await morning.evaluate(() => night.reopen());
  await morning.evaluate(sleep, 4);
  await morning.evaluate(() => night.getUp());
  const nights = await morning.evaluate(() => night.savedNights());
  expect(nights).toMatchObject([
    { date: '2026-02-02', audio: 'complete', snored: ['2026-02-01T22', '2026-02-02T03'] },
  ]);
  const [{ inBed = 0, measured = 0 } = {}] = nights;
  expect(inBed).toBeGreaterThanOrEqual(480);
  expect(measured).toBeGreaterThanOrEqual(inBed);
});
