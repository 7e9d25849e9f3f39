// @vitest-environment jsdom
import { fireEvent, render, screen } from '@testing-library/react';
import { beforeEach, expect, test, vi } from 'vitest';
import { fill } from '@/i18n/fill';
import { formatScreenTimeDuration, ltr } from '@/i18n/format';
import { he } from '@/i18n/he';
import { addDays, type DateKey, startOfZonedDay } from '@/store/days';
import { TestApp } from '@/testing/app';
import { router } from '@/testing/router';
import { ScreenTimeScreen } from './screen-time-screen';

const { common, screenTime } = he;
const zone = 'Asia/Jerusalem';
const today = '2026-03-03';
const yesterday = addDays(today, -1);

/** Minutes of an application in one hour. Days without an entry in `phone.days` have no record. */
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

function show(days: Record<DateKey, Use[]>, isDemo = false) {
  phone.days = days;
  render(
    <TestApp app={{ today, session: { ownerId: 'owner-1', groupId: '', isDemo } }}>
      <ScreenTimeScreen />
    </TestApp>,
  );
}

const inMinutes = formatScreenTimeDuration;
const press = async (label: string) => fireEvent.click(await screen.findByLabelText(label));

test('shows the data after the permission was granted in the settings', async () => {
  phone.status = 'ask';
  show({ [today]: [{ hour: 8, app: 'מפות', minutes: 20 }] });
  await screen.findByText(screenTime.permissionsAction);

  window.pretendPhone?.application.leave();
  phone.status = 'granted';
  window.pretendPhone?.application.open();

  await screen.findByText('מפות');
});

test.each([
  { who: 'somebody signed in', isDemo: false, href: '/settings/permissions?focus=screenTime' },
  { who: 'a stranger, to whom the permissions are closed', isDemo: true, href: '/login' },
])('leads $who on', async ({ isDemo, href }) => {
  phone.status = 'ask';
  show({}, isDemo);
  fireEvent.click(await screen.findByText(screenTime.permissionsAction));
  expect(router.push).toHaveBeenCalledExactlyOnceWith(href);
});

test('shows a day without a record as missing, not as zero', async () => {
  show({ [today]: [{ hour: 8, app: 'מפות', minutes: 20 }] });
  const coverage = fill(screenTime.coverage, { measured: 1, total: 7 });
  await screen.findByText(`${coverage}. ${screenTime.measuredOnly}`);
  expect(screen.getAllByText(inMinutes(20)).length).toBeGreaterThan(2);

  await press(`02.03.2026, ${common.noData}`);
  screen.getByText(screenTime.noDataTitle);
  expect(screen.queryByText(inMinutes(0))).toBeNull();
});

test.each([
  { day: 'another day', chip: `02.03.2026, ${inMinutes(35)}` },
  { day: 'the shown day', chip: `03.03.2026, ${inMinutes(35)}` },
  { day: 'the shown period', chip: screenTime.period7 },
])('choosing $day collapses the list of applications', async ({ chip }) => {
  const seven = ['א', 'ב', 'ג', 'ד', 'ה', 'ו', 'ז'].map((app) => ({ hour: 8, app, minutes: 5 }));
  show({ [today]: seven, [yesterday]: seven });
  const shown = () => seven.filter(({ app }) => screen.queryByText(app)).length;

  await press(screenTime.showAllApps);
  expect(shown()).toBe(7);
  await press(chip);
  expect(shown()).toBe(5);
});

test('shows the busiest hour until another one is selected', async () => {
  show({
    [today]: [
      { hour: 8, app: 'מפות', minutes: 10 },
      { hour: 21, app: 'מפות', minutes: 25 },
    ],
  });
  const hourDetail = (from: string, to: string, minutes: number) =>
    fill(screenTime.hourDetail, { from: ltr(from), to: ltr(to), duration: inMinutes(minutes) });
  await screen.findByText(hourDetail('21:00', '22:00', 25));
  await press(`08:00, ${inMinutes(10)}`);
  screen.getByText(hourDetail('08:00', '09:00', 10));
});

test.each([
  {
    when: 'an application was used for an hour',
    minutes: [30, 30],
    suggestion: fill(screenTime.appLimitSuggestion, { app: 'מפות' }),
  },
  {
    when: 'one hour was busy',
    minutes: [40, 5],
    suggestion: fill(screenTime.hourBreakSuggestion, { from: ltr('08:00') }),
  },
  { when: 'nothing stands out', minutes: [20, 20], suggestion: screenTime.moreDataSuggestion },
  { when: 'the phone was not used', minutes: [], suggestion: screenTime.moreDataSuggestion },
])('suggests one thing when $when', async ({ minutes, suggestion }) => {
  show({ [today]: minutes.map((used, i) => ({ hour: 8 + i, app: 'מפות', minutes: used })) });
  await screen.findByText(suggestion);
  expect(screen.queryByText(screenTime.noInsight) !== null).toBe(minutes.length === 0);
});
