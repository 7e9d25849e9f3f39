import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { addDays, dateKeyOf } from '@/store/days';
import { beginAs } from './app';
import { inFront, lookAt, press, sees } from './people';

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
  await sees(page, 'הארוחה מחכה לשמירה');
  expect(await add.boundingBox()).toEqual(place);
  await search(page, 'לחם מחיטה');
  await press(page, 'הוספה לארוחה: לחם מחיטה מלאה');
  await press(page, 'עריכת המוצרים');
  await press(page, 'הגדלת הכמות: קוטג׳ 5%');
  await press(page, 'הוספה להיום');
  await sees(page, 'הארוחה נשמרה ביומן ובארוחות הקבועות');
  const title = 'קוטג׳ 5%';
  const breakfast = [`${title}: קוטג׳ 5% · מחלבת העמק, 150`, `${title}: לחם מחיטה מלאה, 30`];
  expect(await eaten(page)).toEqual(breakfast);

  await page.reload();
  await openTab(page, 'ארוחות קבועות (1)');
  await press(page, `הוספה להיום: ${title}`);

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
  await sees(page, 'הארוחה מחכה לשמירה');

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

const today = dateKeyOf(new Date(), 'Asia/Jerusalem');
const dayBefore = (days: number) => addDays(today, -days);

test('three days of meals take few taps, and each is in its day', async () => {
  const page = await beginAs('איתן מזרחי');
  await page.evaluate(() => window.pretendPhone?.permissions.set('camera', 'granted'));
  // The tile of an everyday food also says how much.
  const button = (name: string) =>
    page.getByRole('button', { name: new RegExp(`^${name.replace(/[+()]/g, '\\$&')}(?:,|$)`) });
  const tab = (name: RegExp) => page.getByRole('tab', { name });

  /** From Today to the meal in the journal, as many taps as were needed. */
  async function eat(way: (tap: (found: ReturnType<Page['locator']>) => Promise<void>) => unknown) {
    await page.getByTestId('tab-index').click();
    let taps = 0;
    const tap = async (found: ReturnType<Page['locator']>) => {
      taps += 1;
      await inFront(page, found).click();
    };
    await tap(page.getByTestId('tab-journal'));
    await way(tap);
    return taps;
  }
  /** What the library says of it, and back to the journal. */
  async function isAdded(message = 'נוסף ליומן של היום') {
    await sees(page, message);
    await press(page, 'חזרה');
  }
  const library = button('מאגר מזון וארוחות קבועות');

  await lookAt(page, `${dayBefore(2)}T08:00`);
  const popular = await eat(async (tap) => {
    await tap(library);
    await tap(button('הוספה להיום: בננה'));
    await isAdded();
  });
  await lookAt(page, `${dayBefore(2)}T13:00`);
  const searched = await eat(async (tap) => {
    await tap(library);
    await tap(tab(/^חיפוש/));
    await page.keyboard.type('תפוחי אדמה');
    await tap(button('חיפוש מוצר'));
    await press(page, 'הוספה למועדפים: תפוח אדמה אפוי');
    await tap(button('הוספה להיום: תפוח אדמה אפוי'));
    await isAdded();
  });

  await lookAt(page, `${dayBefore(1)}T08:00`);
  const scanned = await eat(async (tap) => {
    await tap(library);
    await tap(tab(/^חיפוש/));
    await tap(button('סריקת ברקוד'));
    await expect
      .poll(() => page.evaluate(() => window.pretendPhone?.camera.isLooking()))
      .toBe(true);
    await page.evaluate(() => window.pretendPhone?.camera.showBarcode('7290000100036'));
    await tap(button('הוספה להיום: יוגורט טבעי 3%'));
    await isAdded();
  });
  await lookAt(page, `${dayBefore(1)}T13:00`);
  const favourite = await eat(async (tap) => {
    await tap(library);
    await tap(tab(/^מועדפים/));
    await tap(button('הוספה להיום: תפוח אדמה אפוי'));
    await isAdded();
  });

  await lookAt(page, `${today}T08:00`);
  const photographed = await eat(async (tap) => {
    await tap(page.getByTestId('journal-meal-shortcuts').getByText('צילום ארוחה'));
    const chooser = page.waitForEvent('filechooser');
    await tap(button('צילום הארוחה'));
    await (await chooser).setFiles('server/fixtures/photos/salad.jpg');
    await press(page, 'אישור והמשך');
    await tap(button('הבא'));
    await tap(button('אישור ושמירה'));
    await tap(button('סיום'));
  });
  const byHand = await eat(async (tap) => {
    await tap(page.getByTestId('journal-meal-shortcuts').getByText('צילום ארוחה'));
    await tap(button('רישום ידני'));
    await sees(page, 'מרכיב 1');
    await page.keyboard.type('עוגה של סבתא');
    await tap(button('הבא'));
    await tap(button('אישור ושמירה'));
    await tap(button('סיום'));
  });
  const theNextMorning = await eat(async (tap) => {
    await tap(button('ליום הקודם'));
    await tap(page.getByTestId('journal-add-dinner'));
    await tap(button('הוספה לארוחה: בננה'));
    await tap(button('שמירה ביומן'));
    await isAdded('הארוחה נשמרה ביומן ובארוחות הקבועות');
  });
  const fixed = await eat(async (tap) => {
    await tap(library);
    await tap(tab(/^ארוחות קבועות/));
    await tap(button('הוספה להיום: בננה'));
    await isAdded();
  });

  expect({
    popular,
    searched,
    scanned,
    favourite,
    photographed,
    byHand,
    theNextMorning,
    fixed,
  }).toEqual({
    ...{ popular: 3, searched: 5, scanned: 5, favourite: 4 },
    ...{ photographed: 6, byHand: 6, theNextMorning: 5, fixed: 4 },
  });
  const days = await page.evaluate(async () => {
    const rows = await window.pretendPhone?.record.all(
      `SELECT date, slot, title FROM meal WHERE status = 'confirmed' AND ownerId <> 'demo-user'
       ORDER BY createdAt`,
      [],
    );
    return rows?.map(({ date, slot, title }) => `${date} ${slot}: ${title}`);
  });
  expect(days).toEqual([
    `${dayBefore(2)} breakfast: בננה`,
    `${dayBefore(2)} lunch: תפוח אדמה אפוי`,
    `${dayBefore(1)} breakfast: יוגורט טבעי 3%`,
    `${dayBefore(1)} lunch: תפוח אדמה אפוי`,
    `${today} breakfast: סלט ירקות קצוץ`,
    `${today} breakfast: ארוחה`,
    `${dayBefore(1)} dinner: בננה`,
    `${today} breakfast: בננה`,
  ]);
});
