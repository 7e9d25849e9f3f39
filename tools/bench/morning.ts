import type { Page } from 'playwright-core';
import { he } from '@/i18n/he';
import { afterDays, TEN_YEARS } from '../timing/used-browsers';
import { openUntilSeen, pressUntilSeen } from '../timing/watched-page';
import { median, type Row } from './row';

const ROUNDS = 5;
const WEEK = 7;
const HOURS = 8;

/** Sleeps until the present, then returns the page to the real clock. */
const sleep = (page: Page) =>
  page.evaluate(async (hours) => {
    await window.pretendPhone?.night.sleep({ hours });
    window.pretendPhone?.clock.backToReal();
  }, HOURS);

const getUp = (days: number) =>
  afterDays(days, async (context, address) => {
    const { page } = await openUntilSeen(context, address, 'נועה');
    await page.getByTestId('tab-sleep-tab').click();
    const taken: number[] = [];
    for (let round = 0; round < ROUNDS; round += 1) {
      await page.evaluate((hours) => {
        window.pretendPhone?.clock.set(new Date(Date.now() - hours * 3_600_000));
      }, HOURS);
      const up = page.getByRole('button', { name: he.sleep.iAmUp });
      await page.getByRole('button', { name: he.sleep.goodNight }).click();
      await up.waitFor();
      await sleep(page);
      taken.push(await pressUntilSeen(page, up, he.sleep.goodNightBody));
    }
    await page.close();
    return median(taken);
  });

/** Times saving a night, from the press on the button to the next screen. */
export async function bench(): Promise<Row[]> {
  return [
    {
      what: 'a night is stored, from the press on getting up, after ten years',
      ms: await getUp(TEN_YEARS),
      floor: 'the same after a week',
      floorMs: await getUp(WEEK),
    },
  ];
}
