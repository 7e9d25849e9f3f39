import { he } from '@/i18n/he';
import { stepOf } from '../browser/people';
import { serveEmptyPage } from '../timing/empty-page';
import { afterDays, TEN_YEARS } from '../timing/used-browsers';
import {
  longestFrame,
  openUntilSeen,
  pressUntilChanged,
  pressUntilSeen,
} from '../timing/watched-page';
import { median, type Row } from './row';

/** A workout with four steps, each with a video. */
const WORKOUT = '/workout/taichi-cloud-hands';

/** Times the frames beside a running video, and the press that leads to the next step. */
export function bench(): Promise<Row[]> {
  return afterDays(TEN_YEARS, async (context, address) => {
    const acknowledge = he.workout.acknowledgeNotReviewed;
    const { page } = await openUntilSeen(context, `${address}${WORKOUT}`, acknowledge);
    await page.getByRole('button', { name: acknowledge }).click();
    await page.getByRole('button', { name: he.workout.start, exact: true }).click();
    await page.waitForFunction(() => (document.querySelector('video')?.currentTime ?? 0) > 0);
    const frame = await longestFrame(page);
    const finish = page.getByTestId('workout-complete-step');
    const presses: number[] = [];
    for (const next of [2, 3, 4]) {
      presses.push(await pressUntilSeen(page, finish, `${stepOf(next)} 4`));
    }
    await page.close();

    const empty = await serveEmptyPage();
    const blank = await openUntilSeen(context, empty.address, 'ריק');
    const emptyFrame = await longestFrame(blank.page);
    const button = blank.page.getByRole('button').first();
    const emptyPress = await pressUntilChanged(blank.page, button, await button.innerText());
    await blank.page.close();
    await empty.close();
    const floor = 'the same on an empty page';
    return [
      { what: 'the longest frame beside a clip', ms: frame, floor, floorMs: emptyFrame },
      { what: 'the next step of a workout', ms: median(presses), floor, floorMs: emptyPress.ms },
    ];
  });
}
