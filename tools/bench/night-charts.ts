import { openBrowser, PHONE } from '../browser/launch';
import { bundleForPage } from '../bundle-for-page';
import type { Row } from './row';

declare const nights: typeof import('../night-page');

/**
 * Times drawing and scrolling a night's report. The goals are 100 ms, and 16 ms a frame, on a phone
 * that is several times slower.
 */
export async function bench(): Promise<Row[]> {
  const content = await bundleForPage({ entryPoints: ['tools/night-page.tsx'] }, 'nights');
  const browser = await openBrowser();
  try {
    const page = await browser.newPage({ viewport: PHONE });
    // Storage is only available to pages with an origin.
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
