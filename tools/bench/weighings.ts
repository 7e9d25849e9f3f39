import type { Page } from 'playwright-core';
import { formatDate } from '@/i18n/format';
import { he } from '@/i18n/he';
import { addDays, dateKeyOf } from '@/store/days';
import { afterDays, TEN_YEARS } from '../timing/used-browsers';
import { openUntilSeen, pressUntilSeen } from '../timing/watched-page';
import { median, type Row } from './row';

const ROUNDS = 7;

/** Times the press on a period until its chart is drawn, recognised by its first date. */
function choosePeriod(page: Page, name: string, days: number) {
  const start = formatDate(addDays(dateKeyOf(new Date()), 1 - days));
  return pressUntilSeen(
    page,
    page.getByRole('button', { name }),
    `${start} ${he.weightTracking.rangeTo}`,
  );
}

export function bench(): Promise<Row[]> {
  return afterDays(TEN_YEARS, async (context, address) => {
    const all: number[] = [];
    const month: number[] = [];
    const { page } = await openUntilSeen(context, address, 'נועה');
    await pressUntilSeen(page, page.getByTestId('tab-weight-tab'), he.weightTracking.chartTitle);
    for (let round = 0; round < ROUNDS; round += 1) {
      all.push(await choosePeriod(page, he.weightTracking.periodAll, TEN_YEARS));
      month.push(await choosePeriod(page, he.weightTracking.period30, 30));
    }
    await page.close();
    const what = 'the line of ten years of weighings';
    return [{ what, ms: median(all), floor: 'that of a month', floorMs: median(month) }];
  });
}
