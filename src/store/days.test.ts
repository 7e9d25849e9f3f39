import { describe, expect, test } from 'vitest';
import {
  addDays,
  dateKeyOf,
  dayOfWeek,
  diffDays,
  endOfWeek,
  isCalendarDay,
  isDateKey,
  minuteOfDayInZone,
  rangeDays,
  startOfWeek,
  startOfZonedDay,
  weekCloseInstant,
  weekDays,
  zonedDayLengthHours,
} from './days';

const HAVANA = 'America/Havana';

describe('a day in its zone', () => {
  test.each([
    { at: '2026-03-26T22:00:00.000Z', day: '2026-03-27' },
    { at: '2026-03-26T21:59:59.999Z', day: '2026-03-26' },
  ])('$at falls on $day in Israel', ({ at, day }) => {
    expect(dateKeyOf(new Date(at))).toBe(day);
  });

  test.each([
    { day: '2026-01-15', zone: undefined, starts: '2026-01-14T22:00:00.000Z', hours: 24 },
    { day: '2026-03-27', zone: undefined, starts: '2026-03-26T22:00:00.000Z', hours: 23 },
    { day: '2026-10-25', zone: undefined, starts: '2026-10-24T21:00:00.000Z', hours: 25 },
    { day: '2026-03-08', zone: HAVANA, starts: '2026-03-08T05:00:00.000Z', hours: 23 },
  ])('$day starts at $starts and has $hours hours', ({ day, zone, starts, hours }) => {
    expect(startOfZonedDay(day, zone).toISOString()).toBe(starts);
    expect(zonedDayLengthHours(day, zone)).toBe(hours);
  });

  test('00:30 is minute 30 of the day', () => {
    expect(minuteOfDayInZone(new Date('2026-07-15T21:30:00.000Z'))).toBe(30);
  });

  test('a week closes two days after it ended', () => {
    expect(weekCloseInstant('2026-12-17').toISOString()).toBe('2026-12-21T22:00:00.000Z');
  });
});

describe('arithmetic on day keys', () => {
  test.each([
    { from: '2026-12-31', count: 1, to: '2027-01-01' },
    { from: '2024-02-28', count: 1, to: '2024-02-29' },
    { from: '2026-02-30', count: 0, to: '2026-03-02' },
    { from: '2026-03-01', count: -2, to: '2026-02-27' },
  ])('$from and $count days is $to', ({ from, count, to }) => {
    expect(addDays(from, count)).toBe(to);
  });

  test('a week starts on Sunday, or on the given weekday', () => {
    expect(dayOfWeek('2026-12-17')).toBe(4);
    expect(startOfWeek('2026-12-17')).toBe('2026-12-13');
    expect(startOfWeek('2026-12-17', 1)).toBe('2026-12-14');
    expect(weekDays('2026-12-17').at(-1)).toBe(endOfWeek('2026-12-17'));
  });

  test('distances and ranges follow the calendar', () => {
    expect(diffDays('2026-03-01', '2026-02-27')).toBe(-2);
    expect(rangeDays('2026-01-03', '2026-01-01')).toEqual([]);
    expect(rangeDays('2026-02-27', '2026-03-01')).toEqual([
      '2026-02-27',
      '2026-02-28',
      '2026-03-01',
    ]);
  });

  test.each([
    { key: '2028-02-29', exists: true },
    { key: '2026-02-29', exists: false },
    { key: '2026-13-01', exists: false },
    { key: '1.1.2026', exists: false },
  ])('$key is a calendar day: $exists', ({ key, exists }) => {
    expect(isCalendarDay(key)).toBe(exists);
  });

  test('a key is checked by its format alone, and an invalid one is named in the error', () => {
    expect(isDateKey('2026-13-40')).toBe(true);
    expect(isDateKey('2026-1-5')).toBe(false);
    expect(() => addDays('2026/01/01', 1)).toThrow('2026/01/01');
  });
});
