import type { Page } from 'playwright-core';
import { formatDate } from '@/i18n/format';
import { addDays, dateKeyOf } from '@/store/days';
import { afterDays, TEN_YEARS } from '../timing/lived-in-page';
import { openUntilSeen, pressUntilSeen } from '../timing/watched-page';
import { median, type Row } from './row';

const ROUNDS = 7;

/** From the press on a period until its line, which begins on that day, is drawn. */
function choosePeriod(page: Page, name: string, days: number) {
  const start = formatDate(addDays(dateKeyOf(new Date()), 1 - days));
  return pressUntilSeen(page, page.getByRole('button', { name }), `${start} עד`);
}

export function bench(): Promise<Row[]> {
  return afterDays(TEN_YEARS, async (context, address) => {
    const all: number[] = [];
    const month: number[] = [];
    const { page } = await openUntilSeen(context, address, 'נועה');
    await pressUntilSeen(page, page.getByTestId('tab-weight-tab'), 'מגמת המשקל');
    for (let round = 0; round < ROUNDS; round += 1) {
      all.push(await choosePeriod(page, 'כל התקופה', TEN_YEARS));
      month.push(await choosePeriod(page, '30 יום', 30));
    }
    await page.close();
    const what = 'the line of ten years of weighings';
    return [{ what, ms: median(all), floor: 'that of a month', floorMs: median(month) }];
  });
}
