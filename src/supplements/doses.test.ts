import { expect, test } from 'vitest';
import type { SupplementLogRow, SupplementRow } from '@/store/tables/supplements';
import { dosesForDate, routineDaySummary } from './doses';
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

test.each([
  { plan: ['21:30'], logged: '08:00', status: 'taken', doses: ['08:00 taken'] },
  { plan: ['09:00', '21:00'], logged: '20:00', status: 'taken', doses: ['09:00', '20:00 taken'] },
  { plan: ['21:30'], logged: '08:00', status: 'postponed', doses: ['21:30'] },
])('$logged was $status before the plan became $plan', (row) => {
  const { plan, logged, status, doses } = row;
  const logs = [log('אבץ', `reminder:${logged}`, status)];
  const reminders = [reminder('אבץ', { times: plan })];
  const day = dosesForDate([item('אבץ')], reminders, logs, '2026-04-30');
  expect(day.map(({ time, log }) => (log ? `${time} ${log.status}` : time))).toEqual(doses);
});
