import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { beginAs } from './app';
import { choosePicture, inFront, press, sees } from './people';

/** Of a tab that rests behind the others meanwhile. */
const sizeOfWeightTitle = async (page: Page) => {
  await page.getByTestId('tab-weight-tab').click();
  const title = page.getByRole('heading', { name: 'מעקב משקל' });
  const size = await title.evaluate((element) => getComputedStyle(element).fontSize);
  await page.getByTestId('tab-index').click();
  return Number.parseFloat(size);
};

test('a person changes their mind about themselves and the application, and finds it kept', async () => {
  const page = await beginAs('נועה לוי');
  const size = await sizeOfWeightTitle(page);

  await press(page, 'פתיחת הפרופיל');
  await press(page, 'עריכת פרטים ותמונה');
  await choosePicture(page, 'בחירת תמונה', 'sea');
  await page.getByRole('textbox', { name: 'שם פרטי' }).fill('נועה של הים');
  await press(page, 'שמירה');
  await sees(page, 'נועה של הים');

  await press(page, 'הגדרות');
  await press(page, 'תצוגה ונגישות');
  await page.getByRole('tab', { name: 'כהה' }).click();
  await press(page, '130%');
  await press(page, 'העדפות יומיות');
  await press(page, '300 מ״ל');
  for (const _ of ['settings', 'profile']) await press(page, 'חזרה');

  await press(page, '+ כוס 300');
  expect(await sizeOfWeightTitle(page)).toBeGreaterThan(size);

  await page.reload();
  await press(page, '+ כוס 300');
  const me = inFront(page, page.getByRole('button', { name: 'פתיחת הפרופיל' }));
  await me.getByRole('figure', { name: 'נועה של הים' }).locator('img').waitFor();
  await me.click();
  await press(page, 'הגדרות');
  await press(page, 'תצוגה ונגישות');
  await page.getByRole('tab', { name: 'כהה', selected: true }).waitFor();
});
