import type { Locator, Page } from 'playwright-core';

/** Other tabs stay in the page, out of use, and so do the screens behind the last one. */
export const inFront = (page: Page, found: Locator) =>
  found.and(page.locator(':not([inert] *)')).filter({ visible: true }).last();

export const press = (page: Page, name: string | RegExp) =>
  inFront(page, page.getByRole('button', { name, exact: true })).click();
export const sees = (page: Page, text: string | RegExp) =>
  inFront(page, page.getByText(text)).waitFor();

/** Signs in as a person would: the button, the provider's window, an account. */
export async function signInAs(page: Page, name: string) {
  const opened = page.waitForEvent('popup');
  await press(page, 'המשך עם Google');
  await (await opened).getByText(name).click();
}

/** Answers the questions of the first start, with the name alone. */
export async function introduce(page: Page, name: string) {
  await press(page, 'מתחילים');
  await page.getByPlaceholder('שם פרטי').fill(name.split(' ')[0] ?? '');
  const steps = /\d+$/.exec(await page.getByText(/^שלב \d+ מתוך \d+$/).innerText())?.[0];
  for (let step = 1; step < Number(steps); step += 1) await press(page, 'הבא');
}

/** Goes from the last question by way of the permissions, and lets the phone's steps be read. */
export async function connectSteps(page: Page) {
  await press(page, 'פתיחת מרכז ההרשאות');
  await press(page, 'בדיקת מקור ואישור צעדים');
  await page.getByText('מחובר').first().waitFor();
  await press(page, 'חזרה');
  await press(page, 'המשך לאפליקציה');
}

export const openTab = (page: Page, tab: string) => page.getByTestId(`tab-${tab}`).click();

/** From its section: something to take at one time a day, such as "0800". */
export async function addMedicine(page: Page, name: string, time: string) {
  await press(page, 'הוספת ויטמין או כדור קבוע');
  await press(page, 'תרופה קבועה');
  await page.getByLabel('שם הוויטמין או התרופה').fill(name);
  await page.getByLabel('שעה 1').fill(time);
  await press(page, 'שמירת הפריט והתזכורת');
  await sees(page, 'הפריט נשמר בשגרה');
}

export async function sleepEightHours(page: Page) {
  await openTab(page, 'sleep-tab');
  await press(page, 'לילה טוב');
  await sees(page, 'מקליט עכשיו');
  await page.evaluate(() => window.pretendPhone?.night.sleep({ hours: 8 }));
  await press(page, 'קמתי');
  // The report of an earlier night may be there before this one is stored.
  await page.getByRole('button', { name: 'קמתי', exact: true }).waitFor({ state: 'detached' });
  await sees(page, 'זמן שינה משוער');
}

/** One of the pictures that the local server knows. */
export async function choosePicture(page: Page, button: string, name: string) {
  const chooser = page.waitForEvent('filechooser');
  await press(page, button);
  await (await chooser).setFiles(`server/fixtures/photos/${name}.jpg`);
}

/** Takes the phone out of the pocket at that time, by the clock of wherever it is. */
export const lookAt = (page: Page, moment: string) =>
  page.evaluate((moment) => {
    window.pretendPhone?.application.leave();
    window.pretendPhone?.clock.set(new Date(moment));
    window.pretendPhone?.application.open();
  }, moment);

export async function signOut(page: Page) {
  await openTab(page, 'index');
  await press(page, 'פתיחת הפרופיל');
  await press(page, 'הגדרות');
  await press(page, 'חשבון ונתונים');
  await press(page, 'יציאה');
  await press(page, 'יציאה עכשיו');
  await page.getByRole('button', { name: 'המשך עם Google' }).waitFor();
}
