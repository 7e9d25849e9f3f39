import type { BrowserContext, Page } from 'playwright-core';
import { afterDays, TEN_YEARS } from '../lived-in-page';
import type { Row } from './row';

const ROUNDS = 7;
const WEEK = 7;

/** From the press until what it brings stands in the page, by the page's own clock. */
function untilShown(page: Page, pressed: string, awaited: string): Promise<number> {
  return page.evaluate(
    async ([button, text]) => {
      const start = performance.now();
      document.querySelector<HTMLElement>(button)?.click();
      while (!document.body.textContent?.includes(text)) {
        await new Promise(requestAnimationFrame);
      }
      return performance.now() - start;
    },
    [pressed, awaited] as const,
  );
}

const middle = (taken: readonly number[]) =>
  [...taken].sort((a, b) => a - b)[Math.floor(taken.length / 2)] ?? 0;

async function openScreens(context: BrowserContext, address: string) {
  const medicines: number[] = [];
  const weeks: number[] = [];
  const months: number[] = [];
  for (let round = 0; round < ROUNDS; round += 1) {
    const page = await context.newPage();
    await page.goto(address, { waitUntil: 'networkidle' });
    medicines.push(await untilShown(page, '[data-testid="tab-vitamins-tab"]', 'medicine-4'));
    weeks.push(await untilShown(page, '[data-testid="tab-insights"]', 'מתוך 7 לילות'));
    months.push(await untilShown(page, '[role="tab"][aria-label="חודש"]', 'מתוך 30 לילות'));
    await page.close();
  }
  return { medicines: middle(medicines), week: middle(weeks), month: middle(months) };
}

/** Nobody should wait longer for having written more. */
export async function bench(): Promise<Row[]> {
  const after = await afterDays(TEN_YEARS, openScreens);
  const before = await afterDays(WEEK, openScreens);
  const floor = 'the same after a week of use';
  return [
    {
      what: 'the medicines after ten years, from the press',
      ms: after.medicines,
      floor,
      floorMs: before.medicines,
    },
    {
      what: 'Insights after ten years, from the press',
      ms: after.week,
      floor,
      floorMs: before.week,
    },
    { what: 'a month of them', ms: after.month, floor, floorMs: before.month },
  ];
}
