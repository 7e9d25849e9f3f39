import { test } from 'vitest';
import { beginAs } from './app';
import { press, sees } from './people';

test('a person changes their mind about themselves and the application, and finds it kept', async () => {
  const page = await beginAs('נועה לוי');

  await press(page, 'פתיחת הפרופיל');
  await press(page, 'עריכת פרטים ותמונה');
  const chooser = page.waitForEvent('filechooser');
  await press(page, 'בחירת תמונה');
  await (await chooser).setFiles('server/fixtures/photos/sea.jpg');
  await page.getByRole('textbox', { name: 'שם פרטי' }).fill('נועה של הים');
  await press(page, 'שמירה');
  await sees(page, 'נועה של הים');

  await press(page, 'הגדרות');
  await press(page, 'תצוגה ונגישות');
  await page.getByRole('tab', { name: 'כהה' }).click();
  await press(page, 'העדפות יומיות');
  await press(page, '300 מ״ל');
  for (const _ of ['settings', 'profile']) await press(page, 'חזרה');

  await press(page, '+ כוס 300');

  await page.reload();
  await press(page, '+ כוס 300');
  const me = page.getByRole('button', { name: 'פתיחת הפרופיל' });
  await me.getByRole('figure', { name: 'נועה של הים' }).locator('img').waitFor();
  await me.click();
  await press(page, 'הגדרות');
  await press(page, 'תצוגה ונגישות');
  await page.getByRole('tab', { name: 'כהה', selected: true }).waitFor();
});
