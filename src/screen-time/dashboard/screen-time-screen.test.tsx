// @vitest-environment jsdom
import { fireEvent, render, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { addDays, type DateKey, startOfZonedDay } from '@/store/days';
import { TestApp } from '@/testing/app';
import { ScreenTimeScreen } from './screen-time-screen';

const zone = 'Asia/Jerusalem';
const today = '2026-03-03';
const yesterday = addDays(today, -1);

/** What the phone recorded: minutes of an application in an hour. Other days have no record. */
type Use = { hour: number; app: string; minutes: number };
const phone = vi.hoisted(() => ({
  status: 'granted',
  days: {} as Record<string, Use[]>,
}));

vi.mock('@/platform/usage-statistics', () => ({
  usageStatistics: {
    load: async () => ({
      getStatusAsync: async () => phone.status,
      readDayAsync: async (startMs: number) => {
        const date = [today, yesterday].find((day) => startOf(day) === startMs);
        const uses = date && phone.days[date];
        if (!uses) throw new Error('Nothing was recorded');
        return {
          totalMinutes: uses.reduce((sum, { minutes }) => sum + minutes, 0),
          source: 'events',
          apps: uses.map(({ app }) => ({ packageName: app, appName: app })),
          rows: uses.map(({ hour, app, minutes }) => ({
            hourStartMs: startMs + hour * 3_600_000,
            packageName: app,
            minutes,
          })),
        };
      },
    }),
  },
}));

const startOf = (date: DateKey) => startOfZonedDay(date, zone).getTime();

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['Date'], now: startOf(today) + 22 * 3_600_000 });
  phone.status = 'granted';
});
afterEach(() => {
  vi.useRealTimers();
});

function show(days: Record<DateKey, Use[]>) {
  phone.days = days;
  render(
    <TestApp app={{ today }}>
      <ScreenTimeScreen />
    </TestApp>,
  );
}

const press = async (label: string) => fireEvent.click(await screen.findByLabelText(label));

test('after the permission was given in the settings the data is there', async () => {
  phone.status = 'ask';
  show({ [today]: [{ hour: 8, app: 'מפות', minutes: 20 }] });
  expect(await screen.findByText('פתיחת מרכז ההרשאות')).toBeTruthy();

  window.pretendPhone?.application.leave();
  phone.status = 'granted';
  window.pretendPhone?.application.open();

  expect(await screen.findByText('מפות')).toBeTruthy();
});

test('a day without a record is no day of zero minutes', async () => {
  show({ [today]: [{ hour: 8, app: 'מפות', minutes: 20 }] });
  expect(await screen.findByText(/^1 מתוך 7 ימים עם נתון/)).toBeTruthy();
  expect(screen.getAllByText('20 דקות').length).toBeGreaterThan(2);

  await press('02.03.2026, אין נתונים');
  expect(screen.getByText('אין נתוני זמן מסך')).toBeTruthy();
  expect(screen.queryByText('0 דקות')).toBeNull();
});

test('a long list of applications is short again on another day', async () => {
  const seven = ['א', 'ב', 'ג', 'ד', 'ה', 'ו', 'ז'].map((app) => ({ hour: 8, app, minutes: 5 }));
  show({ [today]: seven, [yesterday]: seven });
  const shown = () => seven.filter(({ app }) => screen.queryByText(app)).length;

  await press('כל האפליקציות');
  expect(shown()).toBe(7);
  await press('02.03.2026, 35 דקות');
  expect(shown()).toBe(5);
});

test('the hour of the longest use is shown until another is chosen', async () => {
  show({
    [today]: [
      { hour: 8, app: 'מפות', minutes: 10 },
      { hour: 21, app: 'מפות', minutes: 25 },
    ],
  });
  expect(await screen.findByText(/21:00.*22:00.*: 25 דקות$/)).toBeTruthy();
  await press('08:00, 10 דקות');
  expect(screen.getByText(/08:00.*09:00.*: 10 דקות$/)).toBeTruthy();
});

test.each([
  { when: 'an application took an hour', minutes: [30, 30], advice: /מגבלת זמן ל-מפות/ },
  { when: 'one hour was busy', minutes: [40, 5], advice: /הפסקה ממסך.*08:00/ },
  { when: 'nothing stands out', minutes: [20, 20], advice: /שום דבר לא בולט/ },
  { when: 'the phone lay still', minutes: [], advice: /שום דבר לא בולט/ },
])('one thing to try when $when', async ({ minutes, advice }) => {
  show({ [today]: minutes.map((long, i) => ({ hour: 8 + i, app: 'מפות', minutes: long })) });
  expect(await screen.findByText(advice)).toBeTruthy();
  expect(screen.queryByText(/לא נרשם ביום הזה מספיק שימוש/) !== null).toBe(minutes.length === 0);
});
