/*
 * Logs a cigarette and water from a notification at half past midnight and checks that both count
 * for the day before. The records that make the user a smoker with a known waking time are written
 * straight into the database, before the smoking page is opened. The entries are then read from a
 * second page, after the first is closed.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { he } from '@/i18n/he';
import { DAY_MS } from '@/platform/time-units';
import { beginAs } from './app';

const today = new Date().toLocaleDateString('en-CA', { timeZone: 'Asia/Jerusalem' });
/**
 * A date without a time is parsed as UTC and printed as UTC, so taking off a day gives the
 * previous date in any zone: 2027-03-01 becomes 2027-02-28.
 */
const yesterday = new Date(Date.parse(today) - DAY_MS).toISOString().slice(0, 10);

const shown = (page: Page) =>
  page.evaluate(() => window.pretendPhone?.notifications.entries()[0]?.body);

/** Entries with their day, which ends when the user wakes up. */
const logged = (page: Page) =>
  page.evaluate(() =>
    window.pretendPhone?.record.all(
      `SELECT 'cigarette' AS what, date FROM cigarette_entry
       UNION ALL SELECT 'water', date FROM beverage_entry WHERE ownerId <> 'demo-user'`,
      [],
    ),
  );

test('logs once from the notification after midnight, on the day before, with the page closed', async () => {
  const page = await beginAs('איתן מזרחי');
  // A smoker who usually wakes up at seven.
  await page.evaluate(async (date) => {
    const phone = window.pretendPhone;
    phone?.permissions.set('notifications', 'granted');
    await phone?.record.run(
      `INSERT INTO sleep_night (id, ownerId, date, source, wokeAt)
       SELECT 'night', ownerId, ?, 'manual', ? FROM profile WHERE isDemo = 0`,
      [date, `${date}T05:00:00.000Z`],
    );
    await phone?.record.run(`UPDATE profile SET flags = '["smoker"]' WHERE isDemo = 0`, []);
  }, yesterday);
  await page.clock.setFixedTime(`${today}T00:30:00+02:00`);
  await page.goto('/smoking');
  await page.getByRole('button', { name: he.smoking.notificationEnable }).click();
  await expect.poll(() => shown(page)).toBe(he.smoking.notificationPrivateBody);

  await page.evaluate(async () => {
    const phone = window.pretendPhone;
    phone?.application.leave();
    const press = (button: string) =>
      phone?.notifications.press('ovra-smoking-quick-log', `ovra-${button}`);
    // A double press counts once.
    await Promise.all([
      press('smoking-log-cigarette'),
      press('smoking-log-cigarette'),
      press('quick-log-water'),
    ]);
  });
  await page.close();

  // A new page in the same context shares the stored records but needs its clock set again. At
  // 00:40 the user hasn't woken up yet, so the page still counts the entries for the running day.
  const later = await page.context().newPage();
  await later.clock.setFixedTime(`${today}T00:40:00+02:00`);
  await later.goto('/smoking');
  await later.getByText(he.smoking.todayUnitOne).waitFor();
  expect(await logged(later)).toEqual([
    { what: 'cigarette', date: yesterday },
    { what: 'water', date: yesterday },
  ]);
  // Undoing the one cigarette leaves the day without a count, which the page shows as unknown.
  await later.getByRole('button', { name: he.smoking.undo }).click();
  await later.getByText(he.smoking.todayUnknown).waitFor();
});
