import { isDeepStrictEqual } from 'node:util';
import type { Page } from 'playwright-core';
import { beforeAll, expect, test, vi } from 'vitest';
import { he } from '@/i18n/he';
import { DEMO_OWNER_ID } from '@/store/demo';
import { DEFAULT_SETTINGS } from '@/store/settings';
import { addMedicine, choosePicture, introduce, press, sees } from '../tools/browser/people';
import { preparePhone } from './app';
import { everyPlace } from './every-place';

async function signInAsNew(page: Page) {
  const opened = page.waitForEvent('popup');
  await press(page, he.auth.continueWithGoogle);
  const form = await opened;
  await form.getByText('חשבון חדש').click();
  await form.getByLabel('שם', { exact: true }).fill('נועה לוי');
  await form.getByLabel('כתובת מייל').fill('noa@ovra.example');
  await form.getByRole('button', { name: 'כניסה', exact: true }).click();
}

/** Creates data of every kind that the application stores. */
async function fillPhone(page: Page) {
  await signInAsNew(page);
  await introduce(page, 'נועה');
  await press(page, he.onboarding.openPermissions);
  await press(page, he.permissionsHub.stepsAction);
  await sees(page, he.health.connected);
  await page.evaluate(() => {
    const { permissions, steps } = window.pretendPhone ?? {};
    for (const name of ['notifications', 'camera', 'microphone', 'activity'] as const) {
      permissions?.set(name, 'granted');
    }
    steps?.walk(1200);
  });

  await page.goto('/');
  await press(page, `+ ${he.hydration.addCup} 200`);
  await sees(page, `200 ${he.common.ml}`);
  await page.goto('/profile/edit');
  await choosePicture(page, he.profile.changePhoto, 'sea');
  await page.getByRole('button', { name: he.profile.smokingYes, exact: true }).click();
  await press(page, he.common.save);
  await page.waitForURL('/');

  await page.goto('/journal');
  await page.getByTestId('journal-meal-shortcuts').getByText(he.journal.photoMeal).click();
  await choosePicture(page, he.meal.pickPhoto, 'shakshuka');
  await press(page, he.ai.consentAction);
  await page.getByTestId('capture-calories-total').waitFor();

  await page.goto('/labs/upload');
  await choosePicture(page, he.labs.captureDocument, 'sea');
  await press(page, he.labs.saveReport);
  await sees(page, he.labs.attachmentSaved);
  await page.goto('/labs/upload');
  await choosePicture(page, he.labs.captureDocument, 'sea');
  await sees(page, 'lab-photo.jpg');

  await page.goto('/vitamins-tab');
  await addMedicine(page, 'אקמול', '2355');
  await page.goto('/profile/goals');
  await page.getByRole('switch', { name: he.goals.hideNumbers }).click();
  await page.getByRole('switch', { name: he.goals.hideNumbers, checked: true }).waitFor();
  await page.goto('/smoking');
  await press(page, he.smoking.notificationEnable);

  await page.goto('/sleep');
  await page.getByRole('switch', { name: he.sleep.alarmAt }).click();
  await press(page, he.sleep.goodNight);
  await vi.waitFor(async () => {
    const places = [...(await everyPlace(page)).keys()].join('\n');
    expect(places).toMatch(/sleep\.activeNight[\s\S]*ovra-sleep-alarm/);
  }, 60_000);
}

/** Delays the response to the deletion until another request has shown that the account is gone. */
async function answerLate(page: Page) {
  const deleted = Promise.withResolvers<void>();
  await page.route('**/api/app/v1/**', async (route) => {
    // The application checks the connection before it deletes the account.
    if (route.request().url().endsWith('/auth/methods')) return route.continue();
    if (route.request().method() !== 'DELETE') {
      await deleted.promise;
      return route.continue();
    }
    const response = await route.fetch();
    deleted.resolve();
    await page.getByRole('button', { name: he.auth.continueWithGoogle }).waitFor();
    await route.fulfill({ response });
  });
}

/** State of the pretend phone itself, which belongs to no account. */
const OF_THE_PHONE = /^localStorage pretend-phone\./;
const OF_THE_SIGN_IN = ['localStorage ovra.auth.account.v1', 'localStorage ovra.auth.token.v1'];
/** The next start also stores whose alarms and reminders are scheduled. */
const OF_THE_START = [
  ...OF_THE_SIGN_IN,
  'localStorage pretend-phone.wake-alarms',
  'row app_meta supplements.notificationOwner.v1',
];
/** Folders remain, without their files. */
const FOLDER = /^directory /;

/** They may be imported after `before` was read. */
const STEPS_OF_THE_EXAMPLE = `row health_sample health:["${DEMO_OWNER_ID}"`;

/** Appearance settings may stay; all others have to be the defaults. */
function isImpersonal(place: string, content: string) {
  if (place.startsWith(STEPS_OF_THE_EXAMPLE)) return true;
  if (place !== 'row app_meta settings.v1') return OF_THE_PHONE.test(place) || FOLDER.test(place);
  const { theme, textScale, reduceMotion } = DEFAULT_SETTINGS;
  const kept = JSON.parse(JSON.parse(content).value);
  return isDeepStrictEqual({ ...kept, theme, textScale, reduceMotion }, DEFAULT_SETTINGS);
}

async function ownerOf(page: Page) {
  const rows = page.evaluate(() =>
    window.pretendPhone?.record.all('SELECT ownerId FROM profile WHERE isDemo = 0', []),
  );
  return String((await rows)?.[0]?.ownerId);
}

/** What is stored before the first sign-in. */
let before: Map<string, string>;
let ownerId: string;
/** Opens a copy of the filled phone. */
let openUsed: () => Promise<Page>;

async function left(page: Page) {
  const places = [...(await everyPlace(page))];
  return places
    .filter(
      ([place, content]) =>
        `${place} ${content}`.includes(ownerId) ||
        !(before.has(place) || isImpersonal(place, content)),
    )
    .map(([place]) => place);
}

beforeAll(async () => {
  openUsed = await preparePhone(async (page) => {
    await page.getByRole('button', { name: he.auth.continueWithGoogle }).waitFor();
    await vi.waitFor(async () => {
      before = await everyPlace(page);
      // The example data may be written after the first screen is shown.
      expect([...before.keys()]).toContain(`row profile ${DEMO_OWNER_ID}`);
    }, 60_000);
    await fillPhone(page);
    ownerId = await ownerOf(page);
    const kinds = new Set((await left(page)).map((place) => place.split(' ')[0]));
    expect([...kinds].sort()).toEqual(['directory', 'file', 'localStorage', 'notification', 'row']);
  });
});

async function openAccountSettings(page: Page) {
  await page.goto('/settings');
  await press(page, he.uxRefresh.settingsDataTitle);
}

test('leaves only the sign-in when the data on the phone is deleted', async () => {
  const page = await openUsed();
  await openAccountSettings(page);
  await press(page, he.settings.deleteLocalData);
  await press(page, he.common.delete);
  await page.getByRole('button', { name: he.onboarding.start }).waitFor();
  expect((await left(page)).sort()).toEqual(OF_THE_SIGN_IN);

  // The same account can start a new record.
  await introduce(page, 'נועה');
  await press(page, he.onboarding.permissionsContinue);
  await press(page, `+ ${he.hydration.addCup} 200`);
  await sees(page, `200 ${he.common.ml}`);
});

test('leaves nothing of a deleted account that is signed out before the deletion is confirmed', async () => {
  const page = await openUsed();
  await answerLate(page);
  const asked = page.waitForRequest('**/api/app/v1/me');
  await openAccountSettings(page);
  await asked;
  await press(page, he.productAccess.deleteAccount);
  await press(page, he.productAccess.deleteAccount);
  await page.getByRole('button', { name: he.auth.continueWithGoogle }).waitFor();
  await expect.poll(() => left(page)).toEqual([]);
});

/**
 * Simulates that the application is killed: from the first database request with this text, or the
 * first deleted file, nothing more is written. The returned function starts it again.
 */
async function endAt(page: Page, moment: string) {
  await page.evaluate((moment) => {
    let hasEnded = false;
    const end = () => {
      hasEnded = true;
      document.title = 'ended';
    };
    const ask = Worker.prototype.postMessage;
    Worker.prototype.postMessage = function (question: unknown) {
      if (JSON.stringify(question).includes(moment)) end();
      if (!hasEnded) ask.call(this, question);
    };
    const { removeEntry } = FileSystemDirectoryHandle.prototype;
    FileSystemDirectoryHandle.prototype.removeEntry = function (...entry) {
      if (moment === 'removeEntry') end();
      return hasEnded ? new Promise(() => undefined) : removeEntry.apply(this, entry);
    };
  }, moment);
  return async () => {
    await page.waitForFunction(() => document.title === 'ended');
    await page.reload();
  };
}

test.each([
  { when: 'at the first file', moment: 'removeEntry' },
  { when: 'after the last row', moment: 'VACUUM' },
])('completes a deletion that was interrupted $when at the next start', async ({ moment }) => {
  const page = await openUsed();
  await openAccountSettings(page);
  const ended = await endAt(page, moment);
  await press(page, he.settings.deleteLocalData);
  await press(page, he.common.delete);
  await ended();
  await page.getByRole('button', { name: he.onboarding.start }).waitFor();
  expect(OF_THE_START).toEqual(expect.arrayContaining(await left(page)));
});

test('leaves nothing of a deleted account whose confirmation never arrived', async () => {
  const page = await openUsed();
  const isDeleted = Promise.withResolvers<void>();
  await page.route('**/api/app/v1/account', async (route) => {
    await route.fetch();
    isDeleted.resolve();
  });
  await openAccountSettings(page);
  await press(page, he.productAccess.deleteAccount);
  await press(page, he.productAccess.deleteAccount);
  await isDeleted.promise;
  await page.reload();
  await page.getByRole('button', { name: he.auth.continueWithGoogle }).waitFor();
  await expect.poll(() => left(page)).toEqual([]);
});

test('keeps the record on this phone when the account is deleted elsewhere', async () => {
  const page = await openUsed();
  await page.goto('/');
  await page.evaluate(async (owner) => {
    const headers = {
      Authorization: `Bearer ${localStorage.getItem('ovra.auth.token.v1')}`,
      'X-OVRA-Owner': owner,
      'Content-Type': 'application/json',
    };
    const body = JSON.stringify({ confirmation: 'delete-account' });
    await fetch('/api/app/v1/account', { method: 'DELETE', headers, body });
  }, ownerId);
  for (const _start of ['that hears of it', 'after it']) {
    await page.reload();
    await page.getByRole('button', { name: he.auth.continueWithGoogle }).waitFor();
  }
  expect(await ownerOf(page)).toBe(ownerId);
});
