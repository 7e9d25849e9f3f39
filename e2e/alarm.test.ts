import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { he } from '@/i18n/he';
import { press } from '../tools/browser/people';
import { beginAs } from './app';

const ALARM = 'ovra-sleep-alarm-work-1';
const SNOOZE = 'ovra-sleep-alarm-snooze-work';

/** Sleeps until the alarm rings. Returns the tray's entries, the alarm sound and the hour. */
const sleep = (page: Page) =>
  page.evaluate(async () => {
    const phone = window.pretendPhone;
    await phone?.night.sleep({ hours: 9 });
    const ids = phone?.notifications.entries().map(({ id }) => id);
    return { ids, rings: phone?.alarmSound.ringing()?.sound, hour: new Date().getHours() };
  });

const nextRing = (page: Page) =>
  page.evaluate(() => {
    const [next] = window.pretendPhone?.notifications.scheduled() ?? [];
    return next && new Date(next.dueAt).toLocaleString('sv');
  });

const pressInTray = (page: Page, id: string, button: string) =>
  page.evaluate(([id, button]) => window.pretendPhone?.notifications.press(id, button), [
    id,
    button,
  ] as const);

test('rings at the alarm time, and again after a snooze from the tray with the page closed', async () => {
  const page = await beginAs('נועה לוי');
  await page.evaluate(async () => {
    const phone = window.pretendPhone;
    // A Sunday.
    phone?.clock.set(new Date('2027-01-03T22:30'));
    phone?.permissions.set('notifications', 'granted');
    const alarm = { id: 'work', enabled: true, wakeTime: '06:30', weekdays: [0, 1], sound: 'bell' };
    await phone?.record.run(
      `INSERT INTO app_meta (key, value, updatedAt)
       SELECT 'sleep.alarms.' || ownerId, ?, '' FROM profile WHERE ownerId <> 'demo-user'`,
      [JSON.stringify([alarm])],
    );
    phone?.application.leave();
    phone?.application.open();
  });
  await expect.poll(() => nextRing(page)).toBe('2027-01-04 06:30:00');
  await page.evaluate(() => window.pretendPhone?.application.leave());

  expect(await sleep(page)).toEqual({ ids: [ALARM], rings: 'bell', hour: 6 });
  await pressInTray(page, ALARM, 'ovra-sleep-snooze');
  const address = page.url();
  await page.goto('about:blank');
  await page.goto(address);
  await page.getByText('נועה').first().waitFor();
  expect(await sleep(page)).toEqual({ ids: [SNOOZE], rings: 'bell', hour: 6 });
  await pressInTray(page, SNOOZE, 'ovra-sleep-dismiss');
  const after = await page.evaluate(() => window.pretendPhone?.alarmSound.ringing());
  expect(after).toBeNull();
});

test('rings the next morning for an alarm set on the first visit to the sleep screen', async () => {
  const page = await beginAs('מאיה פרידמן');
  await page.evaluate(() => window.pretendPhone?.clock.set(new Date('2027-01-03T22:30')));

  await page.getByTestId('tab-sleep-tab').click();
  await page.getByRole('switch', { name: `${he.sleep.alarmAt} 07:00` }).click();
  // The first button of that name is in the microphone notice.
  await page.getByRole('button', { name: he.sleep.openPermissions }).last().click();
  await press(page, `${he.permissionsHub.allow}: ${he.permissionsHub.notifications.title}`);
  await press(page, he.common.back);
  await page.getByText(he.sleep.alarmNotificationPermission).waitFor({ state: 'detached' });

  await press(page, new RegExp(`^${he.sleep.alarmEdit}, `));
  await page.getByLabel(he.sleep.alarmWheelHours).getByText('06').click();
  await press(page, he.uxRefresh.alarmSave);
  await page.getByText(he.uxRefresh.alarmSaved).waitFor();
  // The notification is scheduled after the confirmation is shown.
  await expect.poll(() => nextRing(page)).toBe('2027-01-04 06:00:00');
  await page.evaluate(() => window.pretendPhone?.application.leave());
  expect(await sleep(page)).toMatchObject({ rings: 'pulse', hour: 6 });
});
