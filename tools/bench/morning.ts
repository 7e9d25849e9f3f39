import type { Locator, Page } from 'playwright-core';
import { afterDays, TEN_YEARS } from '../timing/lived-in-page';
import { openUntilSeen, pressUntilSeen } from '../timing/watched-page';
import { median, type Row } from './row';

const ROUNDS = 5;
const WEEK = 7;
const HOURS = 8;

/** Until now, so that the page's clock can go on as if nothing had happened. */
const sleep = (page: Page) =>
  page.evaluate(async (hours) => {
    await window.pretendPhone?.night.sleep({ hours, speed: 20_000 });
    window.pretendPhone?.clock.backToReal();
  }, HOURS);

/** After a morning's report there is one press more than in the evening. */
async function goToBed(page: Page, up: Locator) {
  const goodNight = page.getByRole('button', { name: 'לילה טוב' }).first();
  while (!(await up.isVisible())) {
    await goodNight.click({ timeout: 1000 }).catch(() => undefined);
    await page.waitForTimeout(500);
  }
}

const getUp = (days: number) =>
  afterDays(days, async (context, address) => {
    const { page } = await openUntilSeen(context, address, 'נועה');
    await page.getByTestId('tab-sleep-tab').click();
    const taken: number[] = [];
    for (let round = 0; round < ROUNDS; round += 1) {
      await page.evaluate((hours) => {
        window.pretendPhone?.clock.set(new Date(Date.now() - hours * 3_600_000));
      }, HOURS);
      const up = page.getByRole('button', { name: 'קמתי' });
      await goToBed(page, up);
      await sleep(page);
      // Only beside a report does this lead back to the evening.
      taken.push(await pressUntilSeen(page, up, 'למדידת הלילה'));
    }
    await page.close();
    return median(taken);
  });

/** A night is stored, read again and drawn before somebody who got up has looked twice. */
export async function bench(): Promise<Row[]> {
  return [
    {
      what: "a night's report, from the press on getting up, after ten years",
      ms: await getUp(TEN_YEARS),
      floor: 'the same after a week',
      floorMs: await getUp(WEEK),
    },
  ];
}
