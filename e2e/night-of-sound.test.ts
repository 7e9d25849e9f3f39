/*
 * Records eight hours under a faked clock, in a page that holds just the bundled script, and
 * checks the snores and clips found. The script is reached through the global `night`.
 */
import { expect, test } from 'vitest';
import { bundleForPage } from '../tools/bundle-for-page';
import { newPhone, openScript } from './app';

declare const night: typeof import('./night-of-sound-page');

test('records eight hours of sound, finds the snores and cuts them into clips', async () => {
  const content = await bundleForPage({ entryPoints: ['e2e/night-of-sound-page.ts'] }, 'night');
  const page = await (await newPhone()).newPage();
  await page.clock.install({ time: new Date('2026-02-01T22:00Z') });
  await openScript(page, content);

  await page.evaluate(() => night.fallAsleep());
  await page.clock.fastForward('08:00:00');
  const heard = await page.evaluate(() => night.wakeUp());

  // One snore every four seconds makes 225 in 15 minutes. The length may be off by less than 0.005
  // hours, which is 18 seconds.
  expect(heard).toMatchObject({ hours: expect.closeTo(8, 2), status: 'complete', snores: 225 });
  expect(heard.quietMinutes).toBeGreaterThan(460);
  expect(heard.clips).toHaveLength(13);

  const [clip = ''] = heard.clips;
  // The call below resolves when the clip has played to its end, so time has to run.
  await page.clock.resume();
  await page.evaluate((clip) => night.hear(clip, 10), clip);
});
