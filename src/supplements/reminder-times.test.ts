import { describe, expect, test } from 'vitest';
import { type SupplementReminder, validReminder } from './reminder-rules';
import {
  dayOfOccurrence,
  lastInstant,
  monthlyReminderOccurrences,
  nextSupplementOccurrence,
  reminderInstant,
} from './reminder-times';

const zone = 'Asia/Jerusalem';
const local = (at: number) =>
  new Date(at).toLocaleString('sv-SE', { timeZone: zone, timeZoneName: 'shortOffset' });

const daily = { supplementId: 'iron', enabled: true, weekdays: [0], times: ['08:00'] };

describe('a reminder', () => {
  const week = [0, 1, 2, 3, 4, 5, 6];
  test.each([
    { given: { times: ['20:00', '08:00', '08:00'] }, kept: { times: ['08:00', '20:00'] } },
    { given: { times: ['8:00', '24:00', '08:60', '07:30'] }, kept: { times: ['07:30'] } },
    { given: { times: ['8:00'] }, kept: null },
    { given: { times: ['01:00', '02:00', '03:00', '04:00'] }, kept: null },
    { given: { frequency: 'daily', weekdays: [3] }, kept: { weekdays: week } },
    { given: { frequency: 'daily', weekdays: [7] }, kept: null },
    { given: { weekdays: [5, 1, 5, '2', 1.5] }, kept: { weekdays: [1, 5] } },
    { given: { frequency: null }, kept: null },
    { given: { frequency: 'monthly', weekdays: [], monthDay: 31 }, kept: { monthDay: 31 } },
    { given: { frequency: 'monthly', monthDay: 1.5 }, kept: null },
    { given: { frequency: 'monthly', monthDay: 32 }, kept: null },
    { given: { monthDay: 4, kind: 'food' }, kept: { monthDay: undefined, kind: undefined } },
    { given: { enabled: 1 }, kept: { enabled: false } },
    { given: { supplementId: 'a.b' }, kept: null },
  ])('given $given keeps $kept', ({ given, kept }) => {
    const reminder = validReminder({ ...daily, ...given });
    expect(reminder).toEqual(kept && { ...daily, ...given, ...kept });
  });
});

test.each([
  { when: 'on a common day', date: '2025-03-01', time: '08:00', is: '2025-03-01 08:00:00 GMT+2' },
  { when: 'skipped', date: '2025-03-28', time: '02:30', is: '2025-03-28 03:00:00 GMT+3' },
  { when: 'skipped', date: '2025-03-28', time: '02:00', is: '2025-03-28 03:00:00 GMT+3' },
  { when: 'after the skip', date: '2025-03-28', time: '03:00', is: '2025-03-28 03:00:00 GMT+3' },
  { when: 'doubled', date: '2025-10-26', time: '01:30', is: '2025-10-26 01:30:00 GMT+3' },
  { when: 'at midnight', date: '2025-10-26', time: '00:00', is: '2025-10-26 00:00:00 GMT+3' },
])('$time on $date, $when, is $is', ({ date, time, is }) => {
  expect(local(reminderInstant(date, time, zone))).toBe(is);
});

test('a day that a time zone skipped has no times', () => {
  expect(() => reminderInstant('2011-12-30', '08:00', 'Pacific/Apia')).toThrow(
    'Invalid reminder time zone',
  );
});

describe('what comes next', () => {
  const monthly = (monthDay: number, times: string[]): SupplementReminder => ({
    ...daily,
    frequency: 'monthly',
    monthDay,
    times,
  });
  const at = (text: string) => Date.parse(`${text}+02:00`);

  test.each([
    {
      reminder: monthly(31, ['08:00']),
      now: '2025-02-10T12:00',
      next: ['2025-03-31', '2025-05-31', '2025-07-31'],
    },
    {
      reminder: monthly(29, ['08:00']),
      now: '2025-01-29T08:00',
      next: ['2025-03-29', '2025-04-29', '2025-05-29'],
    },
    {
      // The morning of the 10th has passed, its evening has not.
      reminder: monthly(10, ['08:00', '20:00']),
      now: '2025-02-10T12:00',
      next: [
        ...['2025-02-10', '2025-03-10', '2025-03-10'],
        ...['2025-04-10', '2025-04-10', '2025-05-10'],
      ],
    },
    { reminder: { ...monthly(10, ['08:00']), enabled: false }, now: '2025-02-10T12:00', next: [] },
  ])('month by month from $now: $next', ({ reminder, now, next }) => {
    const dates = monthlyReminderOccurrences(reminder, zone, at(now)).map(({ date }) => date);
    expect(dates).toEqual(next);
  });

  // The 9th of February 2025 is a Sunday.
  test.each([
    { now: '2025-02-09T07:59', next: '2025-02-09 08:00' },
    { now: '2025-02-09T08:00', next: '2025-02-09 20:00' },
    { now: '2025-02-09T20:00', next: '2025-02-16 08:00' },
  ])('after $now on Sundays: $next', ({ now, next }) => {
    const sundays = { ...daily, times: ['08:00', '20:00'] };
    const occurrence = nextSupplementOccurrence(sundays, zone, at(now));
    expect(`${occurrence?.date} ${occurrence?.time}`).toBe(next);
    expect(nextSupplementOccurrence({ ...sundays, enabled: false }, zone, at(now))).toBeNull();
  });
});

test.each([
  { rang: '2025-02-09T08:00', time: '08:00', day: '2025-02-09' },
  { rang: '2025-02-10T00:02', time: '23:59', day: '2025-02-09' },
  { rang: '2025-02-09T23:59', time: '00:00', day: '2025-02-10' },
  // A phone in New York rings at eight in the evening there.
  { rang: '2025-02-10T03:00', time: '20:00', day: '2025-02-09' },
])('what rang at $rang for $time belongs to $day', ({ rang, time, day }) => {
  expect(dayOfOccurrence(Date.parse(`${rang}+02:00`), time, zone)).toBe(day);
});

test.each([
  { pressed: '2025-02-10T21:00', time: '08:00', rang: '2025-02-10T08:00' },
  { pressed: '2025-02-11T00:10', time: '23:55', rang: '2025-02-10T23:55' },
])('the latest $time before $pressed was at $rang', (row) => {
  const pressed = Date.parse(`${row.pressed}+02:00`);
  expect(lastInstant(row.time, zone, pressed)).toBe(Date.parse(`${row.rang}+02:00`));
});
