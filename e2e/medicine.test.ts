/*
 * Checks medicine reminders on a pretend phone whose clock the tests move by hand. The first test
 * follows one dose at 23:55 across several midnights; the second takes three medicines through a
 * changed time and another time zone. nextRing jumps to the next scheduled reminder, and takeUntil
 * alternates it with takeFromTray until nothing more rings. The clock and the log carry over from
 * step to step, so the order of the steps matters.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { he } from '@/i18n/he';
import { addMedicine, introduce, lookAt, press, signInAs } from '../tools/browser/people';
import { beginAs, openTravelling } from './app';

/**
 * Presses the first entry in the tray, so the reminder that is meant must have rung and be in
 * front.
 */
const takeFromTray = (page: Page) =>
  page.evaluate(async () => {
    const tray = window.pretendPhone?.notifications;
    await tray?.press(tray.entries()[0]?.id ?? '', 'ovra-supplement-taken');
  });

test('logs a dose taken from the tray after midnight once, on the day it was due', async () => {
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
    // The clock first stops just after 23:55 so that the reminder rings, and then passes midnight,
    // so that the dose is taken on a later date than the one it was due.
    window.pretendPhone?.clock.set(new Date('2027-01-03T23:55:01'));
    window.pretendPhone?.clock.set(new Date('2027-01-04T00:20'));
  });
  await takeFromTray(page);
  const logged = await page.evaluate(() => {
    // The application is opened before the query, so a dose logged again at opening would show as
    // a second row or a higher revision.
    window.pretendPhone?.application.open();
    const query = 'SELECT date, slot, status, revision FROM supplement_log';
    return window.pretendPhone?.record.all(query, []);
  });
  const dose = { date: '2027-01-03', slot: 'reminder:23:55', status: 'taken', revision: 1 };
  expect(logged).toEqual([dose]);

  // In the night and the morning the page still shows last night's dose, which doesn't count for today.
  const lastNights = page.getByText(`${he.common.yesterday} ·`);
  await page.getByTestId('tab-vitamins-tab').click();
  await page.getByText(he.supplements.taken, { exact: true }).waitFor();
  await lastNights.waitFor();
  await page.getByText(`${he.supplements.completedToday} 0`).waitFor();
  // On the day it belongs to, the dose is still marked as taken but no longer carries the label
  // for yesterday.
  await press(page, he.supplements.previousDay);
  await lastNights.waitFor({ state: 'detached' });
  await page.getByText(he.supplements.taken, { exact: true }).waitFor();

  // The open screen is updated by a press in the tray.
  await press(page, he.supplements.backToday);
  await lookAt(page, '2027-01-04T21:00');
  await page.getByRole('button', { name: `${he.supplements.tookAction}, אקמול` }).waitFor();
  await page.evaluate(() => window.pretendPhone?.clock.set(new Date('2027-01-04T23:55:01')));
  await takeFromTray(page);
  await page.getByText(he.supplements.taken, { exact: true }).waitFor();

  // A tap only opens the application, whose page then shows the new day with last night's open dose.
  await page.evaluate(async () => {
    window.pretendPhone?.clock.set(new Date('2027-01-05T23:55:01'));
    window.pretendPhone?.application.leave();
    window.pretendPhone?.clock.set(new Date('2027-01-06T00:20'));
    const tray = window.pretendPhone?.notifications;
    await tray?.press(tray.entries()[0]?.id ?? '');
  });
  const reminders = () =>
    page.evaluate(async () => {
      // Work may still be going on when the page shows its text, so the count waits until that has
      // settled.
      await window.pretendPhone?.untilIdle();
      return window.pretendPhone?.notifications.entries().length;
    });
  // The tap has logged nothing, so the reminder stays in the tray until the dose is confirmed on
  // the page.
  expect(await reminders()).toBe(1);
  await page.getByText('06.01.2027').waitFor();
  await press(page, `${he.supplements.tookAction}, אקמול, ${he.common.yesterday}`);
  await page.getByText(he.supplements.logged).waitFor();
  expect(await reminders()).toBe(0);
  // Confirming last night's dose must not use up the one of the 6th, which still rings at 23:55.
  expect(await nextRing(page, '2027-01-07T08:00')).toMatchObject({ at: '2027-01-06 23:55' });
});

/**
 * The time is the page's local time to the minute, such as "2027-01-03 08:00", and the medicine is
 * the text of the notification.
 */
type Ring = { id: string; medicine: string; at: string };

/** Moves the clock to the next reminder and returns it; null if none is due before `until`. */
const nextRing = (page: Page, until: string): Promise<Ring | null> =>
  page.evaluate(async (until) => {
    const phone = window.pretendPhone;
    // Reminders are scheduled after the confirmation is shown.
    await phone?.untilIdle();
    const [next] = phone?.notifications.scheduled() ?? [];
    const end = new Date(until);
    // The clock goes to the due time if that is before `until`, otherwise to `until` itself. With
    // `until` at 07:00 on the 5th and the next dose at 08:00, it stops at 07:00, nothing has rung,
    // and the null ends the loop in takeUntil.
    phone?.clock.set(next && next.dueAt < end.getTime() ? new Date(next.dueAt) : end);
    // Comparing ids keeps another entry left in the tray from passing for this reminder.
    const rang = phone?.notifications.entries().find(({ id }) => id === next?.id);
    // The Swedish format gives "2027-01-03 08:00:00", of which the first 16 characters leave out
    // the seconds.
    const at = new Date().toLocaleString('sv-SE').slice(0, 16);
    return rang ? { id: rang.id, medicine: rang.body, at } : null;
  }, until);

/** Takes every dose from the tray until that time, with the application in the background. */
async function takeUntil(page: Page, until: string) {
  await page.evaluate(() => window.pretendPhone?.application.leave());
  const rings: string[] = [];
  // A dose is taken before the clock moves on, as takeFromTray doesn't choose among several
  // entries. Afterwards the clock stands at `until` and the application is still in the
  // background.
  for (let ring = await nextRing(page, until); ring; ring = await nextRing(page, until)) {
    rings.push(`${ring.at} ${ring.medicine}`);
    await takeFromTray(page);
  }
  return rings;
}

test('reminds of each dose exactly once, also after a changed time and a flight', async () => {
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

  expect(await takeUntil(page, '2027-01-05T07:00')).toEqual([
    '2027-01-03 08:00 אמלודיפין',
    '2027-01-03 14:00 ברזל',
    '2027-01-03 21:00 סימבסטטין',
    '2027-01-04 08:00 אמלודיפין',
    '2027-01-04 14:00 ברזל',
    '2027-01-04 21:00 סימבסטטין',
  ]);

  // The reminder is moved to the evening after the dose was taken.
  await page.evaluate(() => window.pretendPhone?.application.open());
  // The clock was left at 07:00, so the dose of 08:00 is taken early. Once moved to 20:00 it must
  // not ring again that day, which is why the list below holds just the other two medicines.
  await press(page, `${he.supplements.tookAction}, אמלודיפין`);
  await page.getByText(he.supplements.logged).waitFor();
  await page.getByRole('tab', { name: he.supplements.routineTab }).click();
  await press(page, `${he.supplements.editItem}, אמלודיפין`);
  await page.getByLabel(`${he.supplements.reminderTimes} 1`).fill('2000');
  await press(page, he.supplements.saveItem);
  await page.getByText(he.supplements.savedItem).waitFor();
  expect(await takeUntil(page, '2027-01-05T23:00')).toEqual([
    '2027-01-05 14:00 ברזל',
    '2027-01-05 21:00 סימבסטטין',
  ]);

  // In New York it is 16:00 on the same day, whose doses are all taken.
  await flyTo('America/New_York');
  await page.evaluate(() => window.pretendPhone?.application.open());
  const next = () =>
    page.evaluate(() => {
      // If nothing is scheduled, the 0 gives a date in 1970 and the poll goes on.
      const dueAt = window.pretendPhone?.notifications.scheduled()[0]?.dueAt ?? 0;
      return new Date(dueAt).toLocaleString('sv-SE');
    });
  // In New York 20:00 and 21:00 on the 5th are still to come, yet the first reminder has to be for
  // the 6th.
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
