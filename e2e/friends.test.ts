import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { beginAs, openApp } from './app';
import { introduce, press, sees, signInAs } from './people';

const openFriends = (page: Page) => page.getByTestId('tab-friends').click();

/** What stands on Maya's card, whom nobody knows by name yet. */
const seesOfMaya = (page: Page, told: string) =>
  page
    .getByRole('figure', { name: `סיגריות היום: ${told}`, exact: true })
    .first()
    .waitFor();

/** One cigarette, written down a moment ago. */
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

test('friends come by link and by code, and see what is shared until it is switched off', async () => {
  const maya = await beginAs('מאיה פרידמן');
  await smoke(maya, 'morning');
  await smoke(maya, 'noon');
  await openFriends(maya);
  await maya.getByLabel('שם הקבוצה').fill('ההליכה של שישי');
  await maya.getByRole('switch', { name: 'צעדים היום' }).click();
  await press(maya, 'פתיחת קבוצה');
  await seesOfMaya(maya, 'מוצג, 2');
  await press(maya, 'הזמנת חבר לקבוצה הזאת');
  const link = (await maya.getByTestId('group-invite-link').textContent()) ?? '';
  const code = link.split('/').at(-1) ?? '';
  expect(code).toMatch(/^[A-Z2-9]{8}$/);

  // The link leads through the sign-in and the first questions, and back to the invitation.
  const eitan = await openApp();
  await eitan.goto(new URL(new URL(link).pathname, eitan.url()).href);
  await press(eitan, 'כניסה עם Google להמשך ההצטרפות');
  await signInAs(eitan, 'איתן מזרחי');
  await introduce(eitan, 'איתן');
  await press(eitan, 'המשך לאפליקציה');
  await eitan.getByTestId('group-invite-confirm').click();
  await press(eitan, /ההליכה של שישי/);
  await seesOfMaya(eitan, 'מוצג, 2');
  await eitan.getByRole('figure', { name: 'צעדים היום: מוסתר' }).first().waitFor();

  const noa = await beginAs('נועה לוי');
  await openFriends(noa);
  await press(noa, 'פתיחת קבוצה נוספת או הצטרפות');
  await noa.getByLabel('קוד הזמנה').fill(` ${code.toLowerCase()}-`);
  await press(noa, 'הצטרפות');
  await seesOfMaya(noa, 'מוצג, 2');

  await maya.keyboard.press('Escape');
  await maya.getByTestId('group-section-sharing').click();
  await maya.getByRole('switch', { name: 'סיגריות היום' }).click();
  await sees(maya, 'הבחירה נשמרה בקבוצה הזאת');
  await press(eitan, 'רענון');
  await seesOfMaya(eitan, 'מוסתר');

  // Who cannot be read any more is not shown as before.
  await noa.route('**/members', (call) => call.fulfill({ json: { members: 'everybody' } }));
  await press(noa, 'רענון');
  await sees(noa, 'לא הצלחנו לטעון את חברי הקבוצה');
  expect(await noa.getByRole('figure', { name: 'סיגריות היום' }).count()).toBe(0);
  await noa.route('**/me/groups', (call) => call.abort());
  await press(noa, 'רענון');
  await sees(noa, 'העדכון האחרון לא הצליח');
});
