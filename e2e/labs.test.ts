import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { beginAs } from './app';
import { press, sees } from './people';

/** Any page will do: the local server reads every one as the same report. */
async function photograph(page: Page) {
  const buffer = await page.screenshot({ type: 'jpeg' });
  const choice = page.waitForEvent('filechooser');
  await press(page, 'צילום מסמך');
  await (await choice).setFiles({ name: 'report.jpg', mimeType: 'image/jpeg', buffer });
  await sees(page, 'lab-photo.jpg');
}

test('a photographed report is read, corrected and shown as a trend', async () => {
  const page = await beginAs('נועה לוי');
  await page.evaluate(() => window.pretendPhone?.permissions.set('camera', 'granted'));
  await page.goto('/labs/upload');

  await photograph(page);
  await press(page, /אני מאשר.ת לשלוח את המסמך הזה/);
  await page.route('**/ai/lab-extract', (call) => call.abort(), { times: 1 });
  await press(page, 'חילוץ מדדים מהמסמך');
  await sees(page, 'אין חיבור לשרת');

  // The phone closes the application in the middle of it.
  await page.reload();
  await sees(page, 'lab-photo.jpg');
  const typed = Promise.withResolvers<void>();
  await page.route('**/ai/lab-extract', (call) => typed.promise.then(() => call.continue()), {
    times: 1,
  });
  await press(page, 'חילוץ מדדים מהמסמך');
  await sees(page, 'החילוץ מתבצע');
  // Reading takes up to a minute. Whoever adds a value meanwhile types its number next.
  await press(page, 'קריאטינין');
  await page.keyboard.type('0.9');
  typed.resolve();

  // The reader has lost a decimal point.
  await sees(page, 'המספר רחוק מהצפוי');
  const sugar = page.getByLabel('המוגלובין מסוכרר, ערך מקורי');
  expect(await sugar.inputValue()).toBe('55');
  await sugar.fill('5.5');
  await page.getByText('המספר רחוק מהצפוי').waitFor({ state: 'detached' });
  await press(page, 'שמירת מסמך ומדדים');
  await sees(page, 'המסמך נשמר במכשיר. 8 מדדים.');

  await press(page, 'צפייה במגמות');
  await sees(page, 'תמונת בדיקה');
  await sees(page, 'המוגלובין מסוכרר');
  await sees(page, /5\.5 %/);
  const kept = await page.evaluate(() =>
    window.pretendPhone?.record.all('SELECT fileUri FROM lab_document WHERE isDemo = 0', []),
  );
  expect(kept).toMatchObject([{ fileUri: expect.stringMatching(/\.jpg$/) }]);
});
