import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { fill } from '@/i18n/fill';
import { he } from '@/i18n/he';
import { addMedicine, introduce, press, signInAs } from '../tools/browser/people';
import { beginAs, openTravelling } from './app';

const takeFromTray = (page: Page) =>
  page.evaluate(async () => {
    const tray = window.pretendPhone?.notifications;
    await tray?.press(tray.entries()[0]?.id ?? '', 'ovra-supplement-taken');
  });

test('a medicine that is taken from the tray after midnight, with the page closed, is logged once on its day', async () => {
  const page = await beginAs('נועה לוי');
  await page.evaluate(() => {
    window.pretendPhone?.permissions.set('notifications', 'granted');
    window.pretendPhone?.clock.set(new Date('2027-01-03T22:00'));
  });

  await page.getByTestId('tab-vitamins-tab').click();
  await addMedicine(page, 'אקמול', '2355');

  const address = page.url();
  await page.goto('about:blank');
  await page.goto(address);
  await page.evaluate(() => {
    window.pretendPhone?.application.leave();
    window.pretendPhone?.clock.set(new Date('2027-01-03T23:55:01'));
    window.pretendPhone?.clock.set(new Date('2027-01-04T00:20'));
  });
  await takeFromTray(page);
  const logged = await page.evaluate(() => {
    window.pretendPhone?.application.open();
    const query = 'SELECT date, slot, status, revision FROM supplement_log';
    return window.pretendPhone?.record.all(query, []);
  });
  const dose = { date: '2027-01-03', slot: 'reminder:23:55', status: 'taken', revision: 1 };
  expect(logged).toEqual([dose]);

  await page.getByTestId('tab-vitamins-tab').click();
  await page.getByRole('button', { name: `${he.supplements.tookAction}, אקמול` }).waitFor();
  await press(page, he.supplements.previousDay);
  await page.getByText(he.supplements.taken, { exact: true }).waitFor();

  // With the application in front, the screen follows.
  await press(page, he.supplements.backToday);
  await page.getByRole('button', { name: `${he.supplements.tookAction}, אקמול` }).waitFor();
  await page.evaluate(() => window.pretendPhone?.clock.set(new Date('2027-01-04T23:55:01')));
  await takeFromTray(page);
  await page.getByText(he.supplements.taken, { exact: true }).waitFor();

  // A tap on last night's reminder leads to the dose of last night.
  await page.evaluate(async () => {
    window.pretendPhone?.clock.set(new Date('2027-01-05T23:55:01'));
    window.pretendPhone?.clock.set(new Date('2027-01-06T08:00'));
    const tray = window.pretendPhone?.notifications;
    await tray?.press(tray.entries()[0]?.id ?? '');
  });
  await page.getByText('05.01.2027').waitFor();
  await press(page, `${he.supplements.tookAction}, אקמול`);
  await page.getByText(he.supplements.logged).waitFor();
  const dates = await page.evaluate(() =>
    window.pretendPhone?.record.all('SELECT date FROM supplement_log ORDER BY date', []),
  );
  expect(dates?.at(-1)).toEqual({ date: '2027-01-05' });

  // Whoever comes back for the dose of the morning finds the page on that day.
  await page.evaluate(() => {
    window.pretendPhone?.application.leave();
    window.pretendPhone?.application.open();
  });
  await page.getByText('06.01.2027').waitFor();
});

type Ring = { id: string; medicine: string; at: string };

/** Sets the clock to the next ring until that moment, and tells what rang. Somebody swipes it away. */
const nextRing = (page: Page, until: string): Promise<Ring | null> =>
  page.evaluate((until) => {
    const phone = window.pretendPhone;
    const [next] = phone?.notifications.scheduled() ?? [];
    const end = new Date(until);
    phone?.clock.set(next && next.dueAt < end.getTime() ? new Date(next.dueAt) : end);
    const rang = phone?.notifications.entries().find(({ id }) => id === next?.id);
    const at = new Date().toLocaleString('sv-SE').slice(0, 16);
    return rang ? { id: rang.id, medicine: rang.body, at } : null;
  }, until);

/** Lives with the tray alone until then, and takes whatever it offers. */
async function takeUntil(page: Page, until: string) {
  await page.evaluate(() => window.pretendPhone?.application.leave());
  const rings: string[] = [];
  for (let ring = await nextRing(page, until); ring; ring = await nextRing(page, until)) {
    rings.push(`${ring.at} ${ring.medicine}`);
    await takeFromTray(page);
  }
  return rings;
}

test('in five days with a changed hour and a flight no dose is offered twice, and none is missed', async () => {
  const { page, flyTo } = await openTravelling();
  await signInAs(page, 'נועה לוי');
  await introduce(page, 'נועה לוי');
  await press(page, he.onboarding.permissionsContinue);
  await page.evaluate(() => {
    window.pretendPhone?.permissions.set('notifications', 'granted');
    window.pretendPhone?.clock.set(new Date('2027-01-03T07:00'));
  });

  await page.getByTestId('tab-vitamins-tab').click();
  for (const [name, time] of [
    ['אמלודיפין', '0800'],
    ['ברזל', '1400'],
    ['סימבסטטין', '2100'],
  ] as const) {
    await addMedicine(page, name, time);
  }

  // Two days with the tray alone.
  expect(await takeUntil(page, '2027-01-05T07:00')).toEqual([
    '2027-01-03 08:00 אמלודיפין',
    '2027-01-03 14:00 ברזל',
    '2027-01-03 21:00 סימבסטטין',
    '2027-01-04 08:00 אמלודיפין',
    '2027-01-04 14:00 ברזל',
    '2027-01-04 21:00 סימבסטטין',
  ]);

  // Taken in the morning, and moved to the evening after that.
  await page.evaluate(() => window.pretendPhone?.application.open());
  await press(page, `${he.supplements.tookAction}, אמלודיפין`);
  await page.getByText(he.supplements.logged).waitFor();
  await page.getByRole('tab', { name: he.supplements.routineTab }).click();
  await press(page, `${he.supplements.editItem}, אמלודיפין`);
  await page.getByLabel(fill(he.supplements.timeLabel, { number: '1' })).fill('2000');
  await press(page, he.supplements.saveItem);
  await page.getByText(he.supplements.savedItem).waitFor();
  expect(await takeUntil(page, '2027-01-05T23:00')).toEqual([
    '2027-01-05 14:00 ברזל',
    '2027-01-05 21:00 סימבסטטין',
  ]);

  // In New York it is four in the afternoon then, and all was taken that day.
  await flyTo('America/New_York');
  await page.evaluate(() => window.pretendPhone?.application.open());
  const next = () =>
    page.evaluate(() => {
      const dueAt = window.pretendPhone?.notifications.scheduled()[0]?.dueAt ?? 0;
      return new Date(dueAt).toLocaleString('sv-SE');
    });
  await expect.poll(next).toBe('2027-01-06 14:00:00');
  expect(await takeUntil(page, '2027-01-07T23:00')).toEqual([
    '2027-01-06 14:00 ברזל',
    '2027-01-06 20:00 אמלודיפין',
    '2027-01-06 21:00 סימבסטטין',
    '2027-01-07 14:00 ברזל',
    '2027-01-07 20:00 אמלודיפין',
    '2027-01-07 21:00 סימבסטטין',
  ]);
});
