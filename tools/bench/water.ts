import type { Page } from 'playwright-core';
import { he } from '@/i18n/he';
import { serveEmptyPage } from '../timing/empty-page';
import { afterDays, TEN_YEARS } from '../timing/used-browsers';
import { openUntilSeen, pressUntilChanged } from '../timing/watched-page';
import { median, type Row } from './row';

const ROUNDS = 9;

/** Times repeated presses on a button until the text changes. */
async function pressAgain(page: Page, button: string | RegExp, text: RegExp) {
  const taken: Awaited<ReturnType<typeof pressUntilChanged>>[] = [];
  const pressed = page.getByRole('button', { name: button }).first();
  for (let round = -1; round < ROUNDS; round += 1) {
    const shown = await page.getByText(text).first().innerText();
    const press = await pressUntilChanged(page, pressed, shown);
    if (round >= 0) taken.push(press);
  }
  await page.close();
  return {
    ms: median(taken.map(({ ms }) => ms)),
    script: median(taken.map(({ script }) => script)),
  };
}

export function bench(): Promise<Row[]> {
  return afterDays(TEN_YEARS, async (context, address) => {
    const today = await openUntilSeen(context, address, he.today.waterCard);
    const water = await pressAgain(
      today.page,
      `+ ${he.hydration.addCup} 200`,
      new RegExp(`^[\\d.,]+ (${he.common.litres}|${he.common.ml}) ${he.common.of}`),
    );
    const empty = await serveEmptyPage();
    const blank = await openUntilSeen(context, empty.address, 'ריק');
    const least = await pressAgain(blank.page, /ריק/, /ריק/);
    await empty.close();
    const floor = 'a press that changes an empty page';
    return [
      { what: 'a glass of water, from the press', ms: water.ms, floor, floorMs: least.ms },
      { what: 'the script it costs', ms: water.script, floor, floorMs: least.script },
    ];
  });
}
