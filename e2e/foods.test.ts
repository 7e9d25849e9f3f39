import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { he } from '@/i18n/he';
import { addDays, dateKeyOf } from '@/store/days';
import { PHONE } from '../tools/browser/launch';
import { inFront, lookAt, press, sees } from '../tools/browser/people';
import { beginAs } from './app';

const openTab = (page: Page, name: string) => page.getByRole('tab', { name }).click();

async function openLibrary() {
  const page = await beginAs('נועה לוי');
  await page.getByText('נועה').first().waitFor();
  await page.goto('/food');
  return page;
}

async function search(page: Page, text: string) {
  await openTab(page, he.foodLibrary.searchTab);
  await page.getByLabel(he.foodLibrary.searchPlaceholder).fill(text);
  await press(page, he.foodLibrary.searchAction);
}

/** The items of all confirmed meals, in order. */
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

test('builds a meal from found foods, and adds it again in two taps', async () => {
  const page = await openLibrary();
  await search(page, 'קוטג');
  const add = page.getByRole('button', {
    name: `${he.foodLibrary.addToBasket}: קוטג׳ 5%`,
    exact: true,
  });
  await add.scrollIntoViewIfNeeded();
  const place = await add.boundingBox();
  await add.click();
  await sees(page, he.foodLibrary.mealBuilder);
  expect(await add.boundingBox()).toEqual(place);
  await search(page, 'לחם מחיטה');
  await press(page, `${he.foodLibrary.addToBasket}: לחם מחיטה מלאה`);
  await press(page, he.foodLibrary.manageMealItems);
  await press(page, `${he.meal.increaseAmount}: קוטג׳ 5%`);
  await press(page, he.foodLibrary.addMealToday);
  await sees(page, he.foodLibrary.savedWithTemplate);
  const title = 'קוטג׳ 5%';
  const breakfast = [`${title}: קוטג׳ 5% · מחלבת העמק, 150`, `${title}: לחם מחיטה מלאה, 30`];
  expect(await eaten(page)).toEqual(breakfast);

  await page.reload();
  await openTab(page, `${he.foodLibrary.fixedMeals} (1)`);
  await press(page, `${he.foodLibrary.addMealToday}: ${title}`);

  await sees(page, he.foodLibrary.addedToday);
  expect(await eaten(page)).toEqual([...breakfast, ...breakfast]);
});

test('keeps the basket while a scanned product and a meal by hand are added to the day', async () => {
  const page = await openLibrary();
  await page.evaluate(() => window.pretendPhone?.permissions.set('camera', 'granted'));
  const scan = async (code: string) => {
    await press(page, he.foodLibrary.scanBarcode);
    await expect
      .poll(() => page.evaluate(() => window.pretendPhone?.camera.isLooking()))
      .toBe(true);
    await page.evaluate((code) => window.pretendPhone?.camera.showBarcode(code), code);
  };
  await search(page, 'מלפפון');
  await press(page, `${he.foodLibrary.addToBasket}: מלפפון`);
  await scan('7290000100074');
  await press(page, `${he.foodLibrary.addToday}: גרנולה עם שקדים ודבש`);
  await sees(page, he.foodLibrary.addedToday);
  await sees(page, he.foodLibrary.mealBuilder);

  // The same product again.
  await page.getByLabel(he.foodLibrary.searchPlaceholder).fill('');
  await scan('7290000100074');
  await press(page, `${he.foodLibrary.addToday}: גרנולה עם שקדים ודבש`);
  await expect.poll(() => eaten(page)).toHaveLength(2);

  await press(page, he.journal.photoMeal);
  await press(page, he.journal.manualMeal);
  await sees(page, `${he.meal.itemNumber} 1`);
  await page.keyboard.type('עוגה');
  await press(page, he.common.next);
  await press(page, he.meal.confirmAndSave);
  await press(page, he.common.done);
  await sees(page, he.foodLibrary.mealBuilder);

  // Popular foods that arrive late don't push it away during a press.
  await page.route('**/food/popular', () => undefined);
  await page.reload();
  const add = `${he.foodLibrary.addToday}: גרנולה עם שקדים ודבש`;
  const place = await page.getByRole('button', { name: add }).first().boundingBox();
  expect(place?.y).toBeGreaterThan(PHONE.height);
});

test('estimates a food that is not in the catalogue, and explains each failure', async () => {
  const page = await openLibrary();
  await search(page, 'סביח');
  await press(page, he.foodLibrary.aiEstimateAction);
  let answer = { status: 0, reasonKey: '' };
  await page.route('**/ai/food-estimate', (call) =>
    answer.status === 0
      ? call.abort()
      : call.fulfill({
          status: answer.status,
          json: { error: { details: { reasonKey: answer.reasonKey } } },
        }),
  );
  await press(page, he.ai.consentAction);
  await sees(page, he.ai.error.offline);
  for (const [status, reasonKey, told] of [
    [401, '', he.ai.error.signIn],
    [429, '', he.ai.error.rateLimited],
    [500, '', he.ai.error.server],
    [503, 'ai.error.unavailable', he.ai.error.unavailable],
    [422, 'ai.error.noFood', he.ai.error.noFood],
    [403, 'ai.error.consentRequired', he.ai.error.consentRequired],
    [504, 'ai.error.timeout', he.ai.error.timeout],
    [502, 'ai.error.schema', he.ai.error.schema],
    [502, 'ai.error.macroMismatch', he.ai.error.macroMismatch],
    [413, 'ai.error.inputTooLarge', he.productAccess.inputTooLarge],
  ] as const) {
    answer = { status, reasonKey };
    await press(page, he.foodLibrary.aiRetry);
    await sees(page, told);
  }
  await page.unroute('**/ai/food-estimate');
  await press(page, he.foodLibrary.aiRetry);
  await press(page, he.foodLibrary.aiAddToday);
  await sees(page, he.foodLibrary.aiAddedToday);
  expect(await eaten(page)).toEqual(['סביח: סביח, 350']);
  // The next morning, the same estimate can be added again.
  await lookAt(page, `${addDays(today, 1)}T08:00`);
  await press(page, he.foodLibrary.aiAddToday);
  await expect.poll(() => eaten(page)).toHaveLength(2);
});

const today = dateKeyOf(new Date(), 'Asia/Jerusalem');
const dayBefore = (days: number) => addDays(today, -days);

test('adds a meal in at most six taps, to the right day, in each way the journal offers', async () => {
  const page = await beginAs('איתן מזרחי');
  await page.evaluate(() => window.pretendPhone?.permissions.set('camera', 'granted'));
  // The name of a popular food's tile continues with the amount.
  const button = (name: string) =>
    page.getByRole('button', { name: new RegExp(`^${name.replace(/[+()]/g, '\\$&')}(?:,|$)`) });
  const tab = (name: string) => page.getByRole('tab', { name });

  /** Counts the taps from Today to the saved meal. */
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
  /** Waits for the library's confirmation and returns to the journal. */
  async function isAdded(message = he.foodLibrary.addedToday) {
    await sees(page, message);
    await press(page, he.common.back);
  }
  const library = button(he.foodLibrary.open);

  await lookAt(page, `${dayBefore(2)}T08:00`);
  const popular = await eat(async (tap) => {
    await tap(library);
    await tap(button(`${he.foodLibrary.addToday}: בננה`));
    await isAdded();
  });
  await lookAt(page, `${dayBefore(2)}T13:00`);
  const searched = await eat(async (tap) => {
    await tap(library);
    await tap(tab(he.foodLibrary.searchTab));
    await tap(page.getByLabel(he.foodLibrary.searchPlaceholder));
    await page.keyboard.type('תפוחי אדמה');
    await tap(button(he.foodLibrary.searchAction));
    await press(page, `${he.foodLibrary.addFavorite}: תפוח אדמה אפוי`);
    await tap(button(`${he.foodLibrary.addToday}: תפוח אדמה אפוי`));
    await isAdded();
  });

  await lookAt(page, `${dayBefore(1)}T08:00`);
  const scanned = await eat(async (tap) => {
    await tap(library);
    await tap(tab(he.foodLibrary.searchTab));
    await tap(button(he.foodLibrary.scanBarcode));
    await expect
      .poll(() => page.evaluate(() => window.pretendPhone?.camera.isLooking()))
      .toBe(true);
    await page.evaluate(() => window.pretendPhone?.camera.showBarcode('7290000100036'));
    await tap(button(`${he.foodLibrary.addToday}: יוגורט טבעי 3%`));
    await isAdded();
  });
  await lookAt(page, `${dayBefore(1)}T13:00`);
  const favourite = await eat(async (tap) => {
    await tap(library);
    await tap(tab(he.foodLibrary.favorites));
    await tap(button(`${he.foodLibrary.addToday}: תפוח אדמה אפוי`));
    await isAdded();
  });

  await lookAt(page, `${today}T08:00`);
  const photographed = await eat(async (tap) => {
    await tap(page.getByTestId('journal-meal-shortcuts').getByText(he.journal.photoMeal));
    const chooser = page.waitForEvent('filechooser');
    await tap(button(he.meal.takePhoto));
    await (await chooser).setFiles('server/fixtures/photos/salad.jpg');
    await press(page, he.ai.consentAction);
    await tap(button(he.common.next));
    await tap(button(he.meal.confirmAndSave));
    await tap(button(he.common.done));
  });
  const byHand = await eat(async (tap) => {
    await tap(page.getByTestId('journal-meal-shortcuts').getByText(he.journal.photoMeal));
    await tap(button(he.journal.manualMeal));
    await sees(page, `${he.meal.itemNumber} 1`);
    await page.keyboard.type('עוגה של סבתא');
    await tap(button(he.common.next));
    await tap(button(he.meal.confirmAndSave));
    await tap(button(he.common.done));
  });
  const theNextMorning = await eat(async (tap) => {
    await tap(button(he.uiJournal.previousDay));
    await tap(page.getByTestId('journal-add-dinner'));
    await tap(button(`${he.foodLibrary.addToBasket}: בננה`));
    await tap(button(he.foodLibrary.saveSelectedMeal));
    await isAdded(he.foodLibrary.savedWithTemplate);
  });
  const fixed = await eat(async (tap) => {
    await tap(library);
    await tap(tab(he.foodLibrary.fixedMeals));
    await tap(button(`${he.foodLibrary.addToday}: בננה`));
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
    ...{ popular: 3, searched: 6, scanned: 5, favourite: 4 },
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
