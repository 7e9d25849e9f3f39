import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { beginAs } from './app';
import { press, sees } from './people';

const openTab = (page: Page, name: string) => page.getByRole('tab', { name }).click();

async function openLibrary() {
  const page = await beginAs('נועה לוי');
  await page.getByText('נועה').first().waitFor();
  await page.goto('/food');
  return page;
}

async function search(page: Page, text: string) {
  await openTab(page, 'חיפוש');
  await page.getByLabel('שם מוצר, מותג או ברקוד').fill(text);
  await press(page, 'חיפוש מוצר');
}

/** What the confirmed meals hold, in their order. */
const eaten = (page: Page) =>
  page.evaluate(async () => {
    const rows = await window.pretendPhone?.record.all(
      `SELECT meal.title, meal_item.name, meal_item.amount FROM meal
       JOIN meal_item ON meal_item.mealId = meal.id
       WHERE meal.status = 'confirmed' AND meal.ownerId <> 'demo-user'
       ORDER BY meal.at, meal_item.rowid`,
      [],
    );
    return rows?.map(({ title, name, amount }) => `${title}: ${name}, ${amount}`);
  });

test('foods are searched, gathered into a meal, and eaten again in two taps', async () => {
  const page = await openLibrary();
  await search(page, 'קוטג');
  const add = page.getByRole('button', { name: 'הוספה לארוחה: קוטג׳ 5%', exact: true });
  await add.scrollIntoViewIfNeeded();
  const place = await add.boundingBox();
  await add.click();
  await sees(page, 'הארוחה שלי');
  expect(await add.boundingBox()).toEqual(place);
  await search(page, 'לחם מחיטה');
  await press(page, 'הוספה לארוחה: לחם מחיטה מלאה');
  await press(page, 'עריכת המוצרים');
  await press(page, 'הגדלת הכמות: קוטג׳ 5%');
  await press(page, 'הוספה להיום');
  await sees(page, 'הארוחה נשמרה ביומן ובארוחות הקבועות');
  const breakfast = ['קוטג׳ 5%: קוטג׳ 5% · מחלבת העמק, 150', 'קוטג׳ 5%: לחם מחיטה מלאה, 30'];
  expect(await eaten(page)).toEqual(breakfast);

  await page.reload();
  await openTab(page, 'ארוחות קבועות (1)');
  await press(page, 'הוספה להיום: קוטג׳ 5%');

  await sees(page, 'נוסף ליומן של היום');
  expect(await eaten(page)).toEqual([...breakfast, ...breakfast]);
});

test('a scanned packet goes into the day, and what was gathered before is still there', async () => {
  const page = await openLibrary();
  await page.evaluate(() => window.pretendPhone?.permissions.set('camera', 'granted'));
  const scan = async (code: string) => {
    await press(page, 'סריקת ברקוד');
    await expect
      .poll(() => page.evaluate(() => window.pretendPhone?.camera.isLooking()))
      .toBe(true);
    await page.evaluate((code) => window.pretendPhone?.camera.showBarcode(code), code);
  };
  await search(page, 'מלפפון');
  await press(page, 'הוספה לארוחה: מלפפון');
  await scan('7290000100074');
  await press(page, 'הוספה להיום: גרנולה עם שקדים ודבש');
  await sees(page, 'נוסף ליומן של היום');
  await sees(page, 'הארוחה שלי');

  // A second packet of the same.
  await page.getByLabel('שם מוצר, מותג או ברקוד').fill('');
  await scan('7290000100074');
  await press(page, 'הוספה להיום: גרנולה עם שקדים ודבש');
  await expect.poll(() => eaten(page)).toHaveLength(2);
});

test('what the catalogue lacks is estimated, and each reason against it is told in Hebrew', async () => {
  const page = await openLibrary();
  await search(page, 'סביח');
  await press(page, 'קבלת הערכה');
  let answer = { status: 0, reasonKey: '' };
  await page.route('**/ai/food-estimate', (call) =>
    answer.status === 0
      ? call.abort()
      : call.fulfill({
          status: answer.status,
          json: { error: { details: { reasonKey: answer.reasonKey } } },
        }),
  );
  await press(page, 'אישור והמשך');
  await sees(page, 'אין חיבור לשרת הניתוח');
  for (const [status, reasonKey, told] of [
    [401, '', 'נדרשת כניסה לחשבון'],
    [429, '', 'יותר מדי בקשות ניתוח'],
    [500, '', 'הניתוח לא הושלם'],
    [503, 'ai.error.unavailable', 'סריקת האוכל אינה זמינה כרגע'],
    [422, 'ai.error.noFood', 'לא הצלחנו לזהות מזון'],
    [403, 'ai.error.consentRequired', 'הערכת ה-AI כבויה'],
    [504, 'ai.error.timeout', 'הניתוח לוקח יותר מדי זמן'],
    [502, 'ai.error.schema', 'לא הייתה בפורמט'],
    [502, 'ai.error.macroMismatch', 'אינם עקביים'],
    [413, 'ai.error.inputTooLarge', 'התוכן גדול מדי'],
  ] as const) {
    answer = { status, reasonKey };
    await press(page, 'הערכה מחדש');
    await sees(page, told);
  }
  await page.unroute('**/ai/food-estimate');
  await press(page, 'הערכה מחדש');
  await press(page, 'הוספה להיום');
  await sees(page, 'ההערכה נוספה להיום');
  expect(await eaten(page)).toEqual(['סביח: סביח, 350']);
});
