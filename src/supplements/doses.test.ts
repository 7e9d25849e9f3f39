import { expect, test } from 'vitest';
import type { SupplementLogRow, SupplementRow } from '@/store/tables/supplements';
import { dosesForDate, routineDaySummary, type SupplementDose } from './doses';
import type { SupplementReminder } from './reminder-rules';
import { minuteOf } from './reminder-times';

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
])('after $logged was logged, the plan $plan gives the doses $doses', (row) => {
  const { plan, logged, doses } = row;
  const logs = Object.entries(logged).map(([time, status]) =>
    log('אבץ', `reminder:${time}`, status),
  );
  const reminders = [reminder('אבץ', { times: plan })];
  expect(summaryOf(dosesForDate([item('אבץ')], reminders, logs, '2026-04-30'))).toEqual(doses);
});

test.each([
  { plan: { times: ['23:30'] }, now: '23:29', dose: '23:30 taken' },
  { plan: { times: ['23:30'] }, now: '23:30', dose: '23:30' },
  { plan: { times: ['22:00'] }, now: '21:59', dose: '23:30 taken' },
  { plan: { times: ['22:00'] }, now: '22:00', dose: '22:00' },
  { plan: { times: ['23:30'] }, now: undefined, dose: '23:30 taken' },
  // The evening before had no dose.
  { plan: { times: ['23:30'], weekdays: [4] }, now: '23:30', dose: '23:30 taken' },
])('a dose of 23:30 that was logged at 00:10 is "$dose" at $now by the plan $plan', (row) => {
  const { plan, now, dose } = row;
  const logs = [{ ...log('אבץ', 'reminder:23:30', 'taken'), at: '2026-04-29T21:10:00Z' }];
  const clock = now ? { minute: minuteOf(now), timeZone: 'Asia/Jerusalem' } : undefined;
  const reminders = [reminder('אבץ', plan)];
  const doses = dosesForDate([item('אבץ')], reminders, logs, '2026-04-30', clock);
  expect(summaryOf(doses)).toEqual([dose]);
});
