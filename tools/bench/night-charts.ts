import { openBrowser, PHONE } from '../browser/launch';
import { bundleForPage } from '../bundle-for-page';
import type { Row } from './row';

declare const nights: typeof import('../night-page');

/** A report has 100 ms from the press, and a frame 16. A phone takes several times as long. */
export async function bench(): Promise<Row[]> {
  const content = await bundleForPage({ entryPoints: ['tools/night-page.tsx'] }, 'nights');
  const browser = await openBrowser();
  try {
    const page = await browser.newPage({ viewport: PHONE });
    // A page without an address may keep nothing.
    await page.route('**', (route) =>
      route.fulfill({ contentType: 'text/html', body: '<!doctype html>' }),
    );
    await page.goto('http://localhost/');
    await page.addScriptTag({ content });
    const { drawing, scrolling } = await page.evaluate(() => nights.timeNights());
    const floor = 'the same page as text';
    return [
      { what: 'all charts of a night, from nothing', floor, ...drawing },
      { what: 'the longest frame of scrolling along them', floor, ...scrolling },
    ];
  } finally {
    await browser.close();
  }
}
