import { openBrowser } from '../browser/launch';
import { bundleForPage } from '../bundle-for-page';
import type { Row } from './row';

declare const figure: typeof import('../figure-page');

/** Times the instructor's frames. At 24 frames a second each may take 41 ms. */
export async function bench(): Promise<Row[]> {
  const content = await bundleForPage({ entryPoints: ['tools/figure-page.tsx'] }, 'figure');
  const browser = await openBrowser();
  try {
    const page = await browser.newPage();
    await page.addScriptTag({ content });
    const { ms, floorMs } = await page.evaluate(() => figure.timeFrames());
    return [{ what: 'a frame of the instructor', ms, floor: 'its outlines set by hand', floorMs }];
  } finally {
    await browser.close();
  }
}
