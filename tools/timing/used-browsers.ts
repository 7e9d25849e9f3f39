import type { BrowserContext } from 'playwright-core';
import { he } from '@/i18n/he';
import { dateKeyOf } from '@/store/days';
import { HEAVY_USER } from '@/testing/lived/heavy-user';
import { liveIn } from '@/testing/lived/live-in-page';
import { openProfile } from '../browser/launch';
import { introduce, press, sees, signInAs } from '../browser/people';
import { serve } from '../browser/server';
import { buildPage } from '../build-page';
import { watchPages } from './watched-page';

export const TEN_YEARS = 3650;

type UsedBrowser = { context: BrowserContext; address: string; close: () => Promise<void> };

async function openUsed(days: number): Promise<UsedBrowser> {
  buildPage();
  const { address, folder, close } = await serve();
  const context = await openProfile(`${folder}/browser`);
  await watchPages(context);
  const page = await context.newPage();
  await page.goto(address);
  await signInAs(page, 'נועה לוי');
  await introduce(page, 'נועה');
  await press(page, he.onboarding.permissionsContinue);
  await sees(page, he.today.stepsCard);
  await liveIn(page, days, dateKeyOf(new Date(), HEAVY_USER.timeZone));
  await page.close();
  return {
    context,
    address,
    async close() {
      await context.close();
      await close();
    },
  };
}

const opened = new Map<number, Promise<UsedBrowser>>();

/** Times something in a browser whose record was filled every day for so many days. */
export async function afterDays<Result>(
  days: number,
  work: (context: BrowserContext, address: string) => Promise<Result>,
): Promise<Result> {
  const browser = opened.get(days) ?? openUsed(days);
  opened.set(days, browser);
  const { context, address } = await browser;
  return work(context, address);
}

/** Browsers stay open for all benchmarks, since filling their records takes long. */
export async function closeUsedBrowsers() {
  for (const browser of opened.values()) await (await browser).close();
}
