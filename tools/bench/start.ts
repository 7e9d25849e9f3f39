import { serveEmptyPage } from '../timing/empty-page';
import { afterDays, TEN_YEARS } from '../timing/used-browsers';
import { openUntilSeen } from '../timing/watched-page';
import { median, type Row } from './row';

const ROUNDS = 11;
const STAY_MS = 1000;

export function bench(): Promise<Row[]> {
  return afterDays(TEN_YEARS, async (context, address) => {
    const empty = await serveEmptyPage();
    const today: number[] = [];
    const floor: number[] = [];
    // The browser caches compiled scripts after a few visits.
    for (let round = -3; round < ROUNDS; round += 1) {
      for (const { taken, at, text } of [
        { taken: today, at: address, text: 'נועה' },
        { taken: floor, at: empty.address, text: 'ריק' },
      ]) {
        const { page, ms } = await openUntilSeen(context, at, text);
        if (round >= 0) taken.push(ms);
        else await page.waitForTimeout(STAY_MS);
        await page.close();
      }
    }
    await empty.close();
    return [
      {
        what: 'Today after ten years, from an empty tab',
        ms: median(today),
        floor: 'an empty page',
        floorMs: median(floor),
      },
    ];
  });
}
