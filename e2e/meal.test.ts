/*
 * Takes a photographed meal through the browser, from choosing the picture to the day's total, and
 * checks the way to a missing camera permission. The first test carries one meal through a row of
 * failed estimates, edits and saves it, and then captures the same picture again, so its later
 * totals rest on what was saved before. For each pair in FAILURES, answerNextWith queues the
 * answer and the retry that follows must bring up the text.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { he } from '@/i18n/he';
import { choosePicture, press, sees } from '../tools/browser/people';
import { beginAs } from './app';

/**
 * The answer is meant for one request, so the retry after the last failure gets the server's own
 * estimate again.
 */
const answerNextWith = (page: Page, answer: object) =>
  page.request.post('/api/app/v1/test/answers', {
    data: { path: '/ai/meal-estimate', times: 1, ...answer },
  });

const refusal = (reasonKey: string) => ({ status: 422, code: 'refused', details: { reasonKey } });

/**
 * The item's overrides win because they are spread last. The default values agree: 5 g protein, 30
 * g carbs and 1 g fat give 20 + 120 + 9 = 149 kcal, close to 150. With kcal at 900 they no longer
 * do, and 'food-database' as the source contradicts the databaseId, which stays null.
 */
const plate = (item: object) => ({
  title: 'צלחת',
  openQuestions: [],
  missingFields: [],
  items: [
    {
      ...{ name: 'לחם', amount: 60, unit: 'g', isBeverage: false, databaseId: null },
      ...{ kcal: 150, proteinG: 5, carbsG: 30, fatG: 1, fiberG: 2, dataSource: 'ai-estimate' },
      ...item,
    },
  ],
});

const { error } = he.ai;
const FAILURES: [answer: object, text: string][] = [
  [{ status: 401 }, error.signIn],
  [{ status: 429 }, error.rateLimited],
  [{ status: 500 }, error.server],
  [refusal('ai.error.unavailable'), error.unavailable],
  [refusal('ai.error.noFood'), error.noFood],
  [refusal('ai.error.timeout'), error.timeout],
  [refusal('ai.error.consentRequired'), error.consentRequired],
  [refusal('ai.error.inputTooLarge'), he.productAccess.inputTooLarge],
  [{ status: 200, body: { title: 'צלחת' } }, error.schema],
  [{ status: 200, body: plate({ kcal: 900 }) }, error.macroMismatch],
  [{ status: 200, body: plate({ dataSource: 'food-database' }) }, error.fakeDatabaseId],
];

const amounts = (page: Page) =>
  page.evaluate(() => window.pretendPhone?.record.all('SELECT amount FROM meal_item', []));

async function openCapture(page: Page) {
  await page.getByTestId('tab-journal').click();
  await page.getByTestId('journal-meal-shortcuts').getByText(he.journal.photoMeal).click();
}

async function choosePlate(page: Page) {
  await openCapture(page);
  await choosePicture(page, he.meal.pickPhoto, 'shakshuka');
}

test('turns a photographed plate into a meal, after every kind of failed estimate', async () => {
  const page = await beginAs('נועה לוי');

  await choosePlate(page);
  // The connection is cut before consent is given, because that press sends the first estimate.
  await page.context().setOffline(true);
  await press(page, he.ai.consentAction);
  await sees(page, error.offline);
  await page.context().setOffline(false);
  for (const [answer, text] of FAILURES) {
    await answerNextWith(page, answer);
    await press(page, he.common.retry);
    await sees(page, text);
  }
  await press(page, he.common.retry);
  await page.getByRole('textbox', { name: `${he.meal.amount}: שקשוקה` }).fill('150');
  // The plate comes to 291 kcal with the changed amount and to 429 as estimated, which is how the
  // day ends at 720.
  await page.getByTestId('capture-calories-total').getByText('291').waitFor();
  await press(page, he.common.next);
  await press(page, he.meal.confirmAndSave);
  await press(page, he.common.done);
  await expect.poll(() => amounts(page)).toContainEqual({ amount: 150 });

  // The photo survives a restart of the application.
  await page.goto('about:blank');
  await page.goto('/journal');
  await expect.poll(() => page.getByRole('img', { name: he.meal.editPhotoLabel }).count()).toBe(1);
  await page.getByText('שקשוקה עם לחם').click();
  await page.getByLabel(he.uiJournal.mealName).fill('השקשוקה של שבת');
  // The dialog keeps the page from going back, so this never resolves by itself.
  const staysHere = page.goBack({ timeout: 1000 }).catch(() => null);
  // The pending goBack can't be awaited before this press, which closes the dialog that holds it
  // up. Its timeout is already caught, so it can't fail the test.
  await press(page, he.meal.continueEditing);
  await staysHere;
  expect(await page.getByLabel(he.uiJournal.mealName).inputValue()).toBe('השקשוקה של שבת');
  await press(page, he.meal.saveChanges);
  await press(page, he.meal.backToJournal);
  await page.getByTestId('journal-calories-total').getByText('291').waitFor();

  await choosePlate(page);
  await press(page, he.common.next);
  await press(page, he.meal.confirmAndSave);
  await page
    .getByText(`שקשוקה עם לחם · 429 ${he.common.kcal} · ${he.foodLibrary.fixedMeals}`)
    .waitFor();
  await press(page, he.common.done);
  await page.getByTestId('journal-calories-total').getByText('720').waitFor();
});

test('shows the way to a missing camera permission on a small phone without scrolling', async () => {
  const page = await beginAs('נועה לוי');
  await page.setViewportSize({ width: 360, height: 600 });
  await openCapture(page);
  await press(page, he.meal.takePhoto);
  const { allow, camera, title } = he.permissionsHub;
  const permissions = page.getByRole('button', { name: title });
  // This has to be checked before the click, which would scroll the button into view by itself.
  // Both edges must be inside: at a height of 600 a bottom of 590 passes and 610 doesn't.
  const isSeen = () =>
    permissions.evaluate((it) => {
      const { top, bottom } = it.getBoundingClientRect();
      return top > 0 && bottom < innerHeight;
    });
  await expect.poll(isSeen).toBe(true);
  await permissions.click();
  await press(page, `${allow}: ${camera.title}`);
});
