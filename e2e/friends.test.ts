import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { he } from '@/i18n/he';
import { introduce, press, sees, signInAs } from '../tools/browser/people';
import { beginAs, openApp } from './app';

const openFriends = (page: Page) => page.getByTestId('tab-friends').click();

/** Only Maya has logged cigarettes, so the first such figure is hers. */
const seesOfMaya = (page: Page, told: string) =>
  page
    .getByRole('figure', { name: `${he.groups.sharing.smoking}: ${told}`, exact: true })
    .first()
    .waitFor();

/** Logs a cigarette now. */
const smoke = (page: Page, id: string) =>
  page.evaluate(
    ([id, at, date]) =>
      window.pretendPhone?.record.run(
        `INSERT INTO cigarette_entry (id, ownerId, at, date, minuteOfDay, timezone, createdAt)
         SELECT ?, ownerId, ?, ?, 0, 'Asia/Jerusalem', ? FROM profile WHERE isDemo = 0`,
        [id, at, date, at],
      ),
    [
      id,
      new Date().toISOString(),
      new Date().toLocaleDateString('en-CA', { timeZone: 'Asia/Jerusalem' }),
    ] as const,
  );

test('lets friends join by link and by code, and shows shared values until sharing is switched off', async () => {
  const maya = await beginAs('מאיה פרידמן');
  await smoke(maya, 'morning');
  await smoke(maya, 'noon');
  await openFriends(maya);
  await maya.getByLabel(he.groups.nameLabel).fill('ההליכה של שישי');
  await maya.getByRole('switch', { name: he.groups.sharing.steps }).click();
  await press(maya, he.groups.createAction);
  await seesOfMaya(maya, `${he.groups.sharing.visible}, 2`);
  await press(maya, he.groups.inviteQuickAction);
  const link = (await maya.getByTestId('group-invite-link').textContent()) ?? '';
  const code = link.split('/').at(-1) ?? '';
  expect(code).toMatch(/^[A-Z2-9]{8}$/);

  // The invitation reopens after the sign-in and the set-up.
  const eitan = await openApp();
  await eitan.goto(new URL(new URL(link).pathname, eitan.url()).href);
  await press(eitan, he.groups.inviteLogin);
  await signInAs(eitan, 'איתן מזרחי');
  await introduce(eitan, 'איתן');
  await press(eitan, he.onboarding.permissionsContinue);
  await eitan.getByTestId('group-invite-confirm').click();
  await seesOfMaya(eitan, `${he.groups.sharing.visible}, 2`);
  await eitan
    .getByRole('figure', { name: `${he.groups.sharing.steps}: ${he.groups.sharing.hidden}` })
    .first()
    .waitFor();

  const noa = await beginAs('נועה לוי');
  await openFriends(noa);
  await press(noa, he.groups.addGroup);
  await noa.getByLabel(he.groups.codeLabel).fill(` ${code.toLowerCase()}-`);
  await press(noa, he.groups.joinAction);
  await seesOfMaya(noa, `${he.groups.sharing.visible}, 2`);

  await maya.keyboard.press('Escape');
  await maya.getByTestId('group-section-sharing').click();
  await maya.getByRole('switch', { name: he.groups.sharing.smoking }).click();
  await sees(maya, he.groups.sharing.saved);
  await press(eitan, he.groups.refresh);
  await seesOfMaya(eitan, he.groups.sharing.hidden);

  // Members that cannot be loaded disappear instead of showing old values.
  await noa.route('**/members', (call) => call.fulfill({ json: { members: 'everybody' } }));
  await press(noa, he.groups.refresh);
  await sees(noa, he.groups.membersLoadFailed);
  const shared = noa.getByRole('figure', { name: he.groups.sharing.smoking });
  await expect.poll(() => shared.count()).toBe(0);

  // The message of a failed refresh comes and goes without moving what is below it.
  const lastButton = eitan.getByTestId('group-own-meal-photos-settings');
  await lastButton.scrollIntoViewIfNeeded();
  const place = await lastButton.boundingBox();
  const failure = eitan.getByText(he.groups.refreshFailedKeepData);
  const comeBack = () =>
    eitan.evaluate(() => {
      window.pretendPhone?.application.leave();
      window.pretendPhone?.application.open();
    });
  await eitan.route('**/me/groups', (call) => call.abort());
  await comeBack();
  await failure.waitFor();
  expect(await lastButton.boundingBox()).toEqual(place);
  await eitan.unroute('**/me/groups');
  await comeBack();
  await failure.waitFor({ state: 'detached' });
  expect(await lastButton.boundingBox()).toEqual(place);
});
