import type { Locator, Page } from 'playwright-core';
import { fill } from '@/i18n/fill';
import { he } from '@/i18n/he';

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
  await press(page, he.auth.continueWithGoogle);
  await (await opened).getByText(name).click();
}

/** "Step 2 of" a workout. */
export const stepOf = (step: number) => `${he.workout.player.stepOf} ${step} ${he.common.of}`;

/** Answers the questions of the first start, with the name alone. */
export async function introduce(page: Page, name: string) {
  await press(page, he.onboarding.start);
  await page.getByPlaceholder(he.onboarding.namePlaceholder).fill(name.split(' ')[0] ?? '');
  const progress = new RegExp(`^${he.uiAccount.step} \\d+ ${he.common.of} \\d+$`);
  const steps = /\d+$/.exec(await page.getByText(progress).innerText())?.[0];
  for (let step = 1; step < Number(steps); step += 1) await press(page, he.common.next);
}

/** Goes from the last question by way of the permissions, and lets the phone's steps be read. */
export async function connectSteps(page: Page) {
  await press(page, he.onboarding.openPermissions);
  await press(page, he.permissionsHub.stepsAction);
  await page.getByText(he.health.connected).first().waitFor();
  await press(page, he.common.back);
  await press(page, he.onboarding.permissionsContinue);
}

export const openTab = (page: Page, tab: string) => page.getByTestId(`tab-${tab}`).click();

/** From its section: something to take at one time a day, such as "0800". */
export async function addMedicine(page: Page, name: string, time: string) {
  await press(page, he.supplements.add);
  await press(page, he.supplements.medicationKind);
  await page.getByLabel(he.supplements.nameLabel).fill(name);
  await page.getByLabel(fill(he.supplements.timeLabel, { number: '1' })).fill(time);
  await press(page, he.supplements.saveItem);
  await sees(page, he.supplements.savedItem);
}

export async function sleepEightHours(page: Page) {
  await openTab(page, 'sleep-tab');
  await press(page, he.sleep.goodNight);
  await sees(page, he.sleep.recordingNow);
  await page.evaluate(() => window.pretendPhone?.night.sleep({ hours: 8 }));
  await press(page, he.sleep.iAmUp);
  // The report of an earlier night may be there before this one is stored.
  await page
    .getByRole('button', { name: he.sleep.iAmUp, exact: true })
    .waitFor({ state: 'detached' });
  await sees(page, he.sleep.reportSleepDuration);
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
  await press(page, he.a11y.openProfile);
  await press(page, he.settings.title);
  await press(page, he.uxRefresh.settingsDataTitle);
  await press(page, he.settings.signOut);
  await press(page, he.settings.signOutNow);
  await page.getByRole('button', { name: he.auth.continueWithGoogle }).waitFor();
}
