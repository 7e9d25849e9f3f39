import type { BrowserContext, Locator, Page } from 'playwright-core';
import { bundleForPage } from '../bundle-for-page';

declare const watch: typeof import('./watch');

/** Adds the timing functions of `watch.ts` to every page that opens from now on. */
export async function watchPages(context: BrowserContext) {
  const script = await bundleForPage({ entryPoints: ['tools/timing/watch.ts'] }, 'watch');
  await context.addInitScript({ content: `${script}; globalThis.watch = watch;` });
}

/** Opens a new page and times it until the text is drawn. */
export async function openUntilSeen(context: BrowserContext, address: string, text: string) {
  const page = await context.newPage();
  await page.goto(address, { waitUntil: 'commit' });
  const ms = await page.evaluate((awaited) => watch.untilSeen(awaited), text);
  return { page, ms };
}

export async function pressUntilSeen(page: Page, pressed: Locator, text: string) {
  const seen = page.evaluate((awaited) => watch.fromPressUntilSeen(awaited), text);
  await pressed.click();
  return seen;
}

/** Enough for all work that a press causes. */
const SETTLED_MS = 400;

/** Times a press until the text changes, and the scripts that it runs. */
export async function pressUntilChanged(page: Page, pressed: Locator, text: string) {
  const devTools = await page.context().newCDPSession(page);
  await devTools.send('Performance.enable');
  const scriptMs = async () => {
    const { metrics } = await devTools.send('Performance.getMetrics');
    return (metrics.find(({ name }) => name === 'ScriptDuration')?.value ?? 0) * 1000;
  };
  const before = await scriptMs();
  const changed = page.evaluate((known) => watch.fromPressUntilChanged(known), text);
  await pressed.click();
  const ms = await changed;
  await page.waitForTimeout(SETTLED_MS);
  const script = (await scriptMs()) - before;
  await devTools.detach();
  return { ms, script };
}

/** Types one letter into a field. */
export async function keyUntilDrawn(field: Locator, letter: string) {
  const drawn = field.page().evaluate(() => watch.fromKeyUntilDrawn());
  await field.pressSequentially(letter);
  return drawn;
}

const WATCHED_MS = 5000;

export const longestFrame = (page: Page) =>
  page.evaluate((during) => watch.longestFrame(during), WATCHED_MS);
