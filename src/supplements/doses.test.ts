import { expect, test } from 'vitest';
import type { SupplementLogRow, SupplementRow } from '@/store/tables/supplements';
import { dosesForDate, nearestDoses, routineDaySummary, type SupplementDose } from './doses';
import type { SupplementReminder } from './reminder-rules';

const item = (name: string) =>
  ({ id: name, name, ownerId: 'dana', timingKey: 'daily' }) as SupplementRow;
const reminder = (supplementId: string, plan: Partial<SupplementReminder>): SupplementReminder => ({
  supplementId,
  enabled: true,
  weekdays: [0, 1, 2, 3, 4, 5, 6],
  times: ['08:00'],
  ...plan,
});
const log = (supplementId: string, slot: string, status: string, date = '2026-04-30') =>
  ({ ownerId: 'dana', supplementId, slot, status, date }) as SupplementLogRow;

const items = ['עוגן', 'ברזל', 'אבץ', 'סידן'].map(item);

// The 30th of April 2026 is a Thursday.
test.each([
  { what: 'without a plan each item has one dose at any time', doses: 4 },
  { what: 'a day that is not planned has no dose', plan: { weekdays: [0, 2] }, doses: 3 },
  { what: 'a month without the day has none', plan: monthly(31), doses: 3 },
  { what: 'a month with it has one for each time', plan: monthly(30), doses: 5 },
  {
    what: 'a plan stands without notifications',
    plan: { ...monthly(31), enabled: false },
    doses: 3,
  },
  { what: 'what is off and never had days is no plan', plan: { enabled: false }, doses: 4 },
])('$what', ({ plan, doses }) => {
  const reminders = plan ? [reminder('אבץ', plan)] : [];
  expect(dosesForDate(items, reminders, [], '2026-04-30')).toHaveLength(doses);
});

function monthly(monthDay: number): Partial<SupplementReminder> {
  return { frequency: 'monthly', monthDay, times: ['07:30', '20:00'] };
}

test('sorts the doses of a day by time and name, and summarizes them by their logs', () => {
  const reminders = [
    reminder('עוגן', { times: ['08:00', '20:00'] }),
    reminder('ברזל', { times: ['08:00'] }),
    reminder('סידן', { times: ['07:30'] }),
  ];
  const logs = [
    log('סידן', 'reminder:07:30', 'taken'),
    log('ברזל', 'reminder:08:00', 'postponed'),
    log('עוגן', 'reminder:08:00', 'taken', '2026-04-29'),
    log('אבץ', 'daily', 'skipped'),
  ];
  const doses = dosesForDate(items, reminders, logs, '2026-04-30');
  expect(doses.map(({ item, time, log }) => [time, item.name, log?.status])).toEqual([
    ['07:30', 'סידן', 'taken'],
    ['08:00', 'ברזל', 'postponed'],
    ['08:00', 'עוגן', undefined],
    ['20:00', 'עוגן', undefined],
    [null, 'אבץ', 'skipped'],
  ]);
  expect(routineDaySummary(doses)).toEqual({ planned: 5, taken: 1, remaining: 3 });
});

const summaryOf = (doses: SupplementDose[]) =>
  doses.map(({ time, log }) => (log ? `${time} ${log.status}` : time));

test.each([
  { plan: ['21:30'], logged: { '08:00': 'taken' }, doses: ['08:00 taken'] },
  { plan: ['09:00', '21:00'], logged: { '20:00': 'taken' }, doses: ['09:00', '20:00 taken'] },
  { plan: ['21:30'], logged: { '08:00': 'postponed' }, doses: ['21:30'] },
  // Postponed, moved to 10:00, taken, and moved back.
  {
    plan: ['08:00'],
    logged: { '08:00': 'postponed', '10:00': 'taken' },
    doses: ['10:00 taken'],
  },
  // Taken after midnight, and moved to before it: tonight's is still open.
  { plan: ['23:00'], logged: { '00:30': 'taken' }, doses: ['23:00'] },
])('after $logged was logged, the plan $plan gives the doses $doses', (row) => {
  const { plan, logged, doses } = row;
  const logs = Object.entries(logged).map(([time, status]) =>
    log('אבץ', `reminder:${time}`, status),
  );
  const reminders = [reminder('אבץ', { times: plan })];
  expect(summaryOf(dosesForDate([item('אבץ')], reminders, logs, '2026-04-30'))).toEqual(doses);
});

// Last night's dose of 23:30 was taken. The page is that of the 30th, and in New York that of the 29th.
test.each([
  { at: '00:10', shows: '29 23:30 taken' },
  { at: '11:29', shows: '29 23:30 taken' },
  { at: '11:30', shows: '30 23:30' },
  { at: '00:10 in New York', zone: 'America/New_York', shows: '29 23:30 taken' },
  { at: '08:00 after a day without a dose', plan: { weekdays: [4] }, shows: '30 23:30' },
  { at: '08:00 if the item is new', createdAt: '2026-04-30T07:59', taken: null, shows: '30 23:30' },
  { at: '00:10 if added at 23:45', createdAt: '2026-04-29T23:45', shows: '29 23:30 taken' },
  // The page was opened before 11:30.
  { at: '11:31 if just logged', loggedAt: '2026-04-30T11:31', shows: '29 23:30 taken' },
  // Taken early, before a flight west: there it is 11:00 on the same day.
  { at: '18:00 in New York', zone: 'America/New_York', taken: '30 23:30', shows: '30 23:30 taken' },
  // Otherwise today's pill would mark last night's.
  { at: '09:00 if moved from 08:00 since', taken: '30 08:00', shows: '30 08:00 taken' },
])('a dose of 23:30 is shown as "$shows" at $at', (row) => {
  const { at, plan, shows, taken = '29 23:30' } = row;
  const { zone = 'Asia/Jerusalem', createdAt = '2026-01-01T08:00' } = row;
  const { loggedAt = '2026-04-30T00:05' } = row;
  const [day, time] = taken?.split(' ') ?? [];
  const logged = log('אבץ', `reminder:${time}`, 'taken', `2026-04-${day}`);
  const logs = taken ? [{ ...logged, at: `${loggedAt}+03:00` }] : [];
  const items = [{ ...item('אבץ'), createdAt: `${createdAt}+03:00` }];
  const reminders = [reminder('אבץ', { times: ['23:30'], ...plan })];
  const now = Date.parse(`2026-04-30T${at.slice(0, 5)}+03:00`);
  const doses = nearestDoses(items, reminders, logs, zone, now);
  expect(doses.map((dose) => `${dose.date.slice(-2)} ${summaryOf([dose])}`)).toEqual([shows]);
});
