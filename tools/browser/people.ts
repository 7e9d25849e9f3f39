import type { Locator, Page } from 'playwright-core';
import { he } from '@/i18n/he';

/** Screens in the background stay mounted: this finds the element on the visible one. */
export const inFront = (page: Page, found: Locator) =>
  found.and(page.locator(':not([inert] *)')).filter({ visible: true }).last();

export const press = (page: Page, name: string | RegExp) =>
  inFront(page, page.getByRole('button', { name, exact: true })).click();
export const sees = (page: Page, text: string | RegExp) =>
  inFront(page, page.getByText(text)).waitFor();

/** Signs in with one of the local server's accounts, through the provider's window. */
export async function signInAs(page: Page, name: string) {
  const opened = page.waitForEvent('popup');
  await press(page, he.auth.continueWithGoogle);
  await (await opened).getByText(name).click();
}

/** "Step 2 of" a workout. */
export const stepOf = (step: number) => `${he.workout.player.stepOf} ${step} ${he.common.of}`;

/** Starts the workout whose page is open. */
export async function beginWorkout(page: Page) {
  await press(page, he.workout.acknowledgeNotReviewed);
  await press(page, he.workout.start);
  await sees(page, stepOf(1));
}

/** Completes the set-up with only a first name. */
export async function introduce(page: Page, name: string) {
  await press(page, he.onboarding.start);
  await page.getByPlaceholder(he.onboarding.namePlaceholder).fill(name.split(' ')[0] ?? '');
  const progress = new RegExp(`^${he.uiAccount.step} \\d+ ${he.common.of} \\d+$`);
  const steps = /\d+$/.exec(await page.getByText(progress).innerText())?.[0];
  for (let step = 1; step < Number(steps); step += 1) await press(page, he.common.next);
}

/** Continues from the end of the set-up to Today, and connects the phone's steps on the way. */
export async function connectSteps(page: Page) {
  await press(page, he.onboarding.openPermissions);
  await press(page, he.permissionsHub.stepsAction);
  await page.getByText(he.health.connected).first().waitFor();
  await press(page, he.common.back);
  await press(page, he.onboarding.permissionsContinue);
}

export const openTab = (page: Page, tab: string) => page.getByTestId(`tab-${tab}`).click();

/** Adds a daily medicine in the open medicines section; the time is typed, such as "0800". */
export async function addMedicine(page: Page, name: string, time: string) {
  await press(page, he.supplements.add);
  await press(page, he.supplements.medicationKind);
  await page.getByLabel(he.supplements.nameLabel).fill(name);
  await page.getByLabel(`${he.supplements.reminderTimes} 1`).fill(time);
  await press(page, he.supplements.saveItem);
  await sees(page, he.supplements.savedItem);
}

export async function sleepEightHours(page: Page) {
  await openTab(page, 'sleep-tab');
  await press(page, he.sleep.goodNight);
  await sees(page, he.sleep.recordingNow);
  await page.evaluate(() => window.pretendPhone?.night.sleep({ hours: 8 }));
  await press(page, he.sleep.iAmUp);
  // Until this night is saved, the report of an earlier one may be shown.
  await page
    .getByRole('button', { name: he.sleep.iAmUp, exact: true })
    .waitFor({ state: 'detached' });
  await sees(page, he.sleep.reportSleepDuration);
}

/** Chooses one of the pictures for which the local server has an estimate. */
export async function choosePicture(page: Page, button: string, name: string) {
  const chooser = page.waitForEvent('filechooser');
  await press(page, button);
  await (await chooser).setFiles(`server/fixtures/photos/${name}.jpg`);
}

/** Returns to the application at that time, in the phone's time zone. */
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
