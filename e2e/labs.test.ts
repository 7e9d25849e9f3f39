import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { counted } from '@/i18n/counted';
import { he } from '@/i18n/he';
import { ANALYTES } from '@/store/analytes';
import { press, sees } from '../tools/browser/people';
import { beginAs } from './app';

/** Uploads a screenshot: the local server returns the same report for every picture. */
async function photograph(page: Page) {
  const buffer = await page.screenshot({ type: 'jpeg' });
  const choice = page.waitForEvent('filechooser');
  await press(page, he.labs.captureDocument);
  await (await choice).setFiles({ name: 'report.jpg', mimeType: 'image/jpeg', buffer });
  await sees(page, 'lab-photo.jpg');
}

test('reads a photographed lab report, and shows the corrected values as trends', async () => {
  const page = await beginAs('נועה לוי');
  await page.evaluate(() => window.pretendPhone?.permissions.set('camera', 'granted'));
  await page.goto('/labs/upload');

  await photograph(page);
  await press(page, he.labs.aiConsentAction);
  await page.route('**/ai/lab-extract', (call) => call.abort(), { times: 1 });
  await press(page, he.labs.aiAnalyzeAction);
  await sees(page, he.labs.aiOffline);

  const typed = Promise.withResolvers<void>();
  await page.route('**/ai/lab-extract', (call) => typed.promise.then(() => call.continue()), {
    times: 1,
  });
  await press(page, he.labs.aiAnalyzeAction);
  await sees(page, he.labs.aiWorkingTitle);
  // A value added during the extraction keeps the focus.
  await press(page, ANALYTES.creatinine.nameHe);
  await page.keyboard.type('0.9');
  typed.resolve();

  // The extracted value lacks its decimal point.
  await sees(page, he.labs.aiReviewTitle);
  const sugar = page.getByLabel(`${ANALYTES.hba1c.nameHe}, ${he.labs.originalValue}`);
  expect(await sugar.inputValue()).toBe('55');
  await sugar.fill('5.5');
  // The next page would replace them.
  await press(page, he.labs.captureDocument);
  await sees(page, `${he.common.delete}: ${counted(7, 'markers')}`);
  await press(page, he.common.cancel);
  await press(page, he.labs.saveReport);
  await sees(page, `${he.labs.attachmentSaved} ${counted(8, 'markers')}.`);

  await press(page, he.labs.viewTrends);
  await sees(page, he.labs.attachedImage);
  await sees(page, ANALYTES.hba1c.nameHe);
  await sees(page, /5\.5 %/);
  const kept = await page.evaluate(() =>
    window.pretendPhone?.record.all('SELECT fileUri FROM lab_document WHERE isDemo = 0', []),
  );
  expect(kept).toMatchObject([{ fileUri: expect.stringMatching(/\.jpg$/) }]);
});
