import { isDeepStrictEqual } from 'node:util';
import type { Page } from 'playwright-core';
import { beforeAll, expect, test, vi } from 'vitest';
import { he } from '@/i18n/he';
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

/** Something of everything that the application keeps. */
async function livesHere(page: Page) {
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
  await page.waitForURL('**/profile');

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

/** Answers the deletion only when another call, made before it, has shown that the account is gone. */
async function answerLate(page: Page) {
  const deleted = Promise.withResolvers<void>();
  await page.route('**/api/app/v1/**', async (route) => {
    // Whether there is a connection is asked before the deletion.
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

/** What the phone itself remembers, whoever used it. */
const OF_THE_PHONE = /^localStorage pretend-phone\./;
const OF_THE_SIGN_IN = ['localStorage ovra.auth.account.v1', 'localStorage ovra.auth.token.v1'];
/** Whose alarms and reminders the phone keeps, from the next start on. */
const OF_THE_START = [
  ...OF_THE_SIGN_IN,
  'localStorage pretend-phone.wake-alarms',
  'row app_meta supplements.notificationOwner.v1',
];
/** Empty. */
const SHARED = /^directory /;

/** How the application looks may stay; the rest of the settings is as nobody ever chose it. */
function isAboutNobody(place: string, content: string) {
  if (place !== 'row app_meta settings.v1') return OF_THE_PHONE.test(place) || SHARED.test(place);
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

/** On a new phone, where somebody could sign in. */
let before: Map<string, string>;
let ownerId: string;
/** A phone that somebody has used, with everything that the application keeps of them. */
let openUsed: () => Promise<Page>;

async function left(page: Page) {
  const places = [...(await everyPlace(page))];
  return places
    .filter(
      ([place, content]) =>
        `${place} ${content}`.includes(ownerId) ||
        !(before.has(place) || isAboutNobody(place, content)),
    )
    .map(([place]) => place);
}

beforeAll(async () => {
  openUsed = await preparePhone(async (page) => {
    await page.getByRole('button', { name: he.auth.continueWithGoogle }).waitFor();
    before = await everyPlace(page);
    await livesHere(page);
    ownerId = await ownerOf(page);
    const kinds = new Set((await left(page)).map((place) => place.split(' ')[0]));
    expect([...kinds].sort()).toEqual(['directory', 'file', 'localStorage', 'notification', 'row']);
  });
});

async function openAccountSettings(page: Page) {
  await page.goto('/settings');
  await press(page, he.uxRefresh.settingsDataTitle);
}

test('whoever deletes their record finds the set-up, and nothing of them is left anywhere', async () => {
  const page = await openUsed();
  await openAccountSettings(page);
  await press(page, he.settings.deleteLocalData);
  await press(page, he.common.delete);
  await page.getByRole('button', { name: he.onboarding.start }).waitFor();
  expect((await left(page)).sort()).toEqual(OF_THE_SIGN_IN);

  // The same person begins again, in a record of their own.
  await introduce(page, 'נועה');
  await press(page, he.onboarding.permissionsContinue);
  await press(page, `+ ${he.hydration.addCup} 200`);
  await sees(page, `200 ${he.common.ml}`);
});

test('a deleted account leaves nothing on the phone, though it was signed out in the middle', async () => {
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
 * The application ends there: nothing more reaches the database from the first question that says
 * this, or the private files from the first that is to go.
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
])('a record whose deletion ends $when is gone at the next start', async ({ moment }) => {
  const page = await openUsed();
  await openAccountSettings(page);
  const ended = await endAt(page, moment);
  await press(page, he.settings.deleteLocalData);
  await press(page, he.common.delete);
  await ended();
  await page.getByRole('button', { name: he.onboarding.start }).waitFor();
  expect(OF_THE_START).toEqual(expect.arrayContaining(await left(page)));
});

test('an account whose deletion was never answered leaves nothing either', async () => {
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

test('an account that was deleted elsewhere leaves the record on this phone', async () => {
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
