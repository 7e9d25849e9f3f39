/*
 * Checks on which day an alarm at 07:00 rings next. The times have no offset, so they are read in
 * the local zone, as `daysUntilRing` itself does. Weekdays count from 0 for Sunday; 6 January 2027
 * is a Wednesday, day 3.
 */
import { expect, test } from 'vitest';
import { daysUntilRing } from './days-until-ring';

test.each([
  { when: 'the evening before', now: '2027-01-05T22:30', weekdays: [0, 1, 2, 3, 4], days: 1 },
  { when: 'after midnight', now: '2027-01-06T00:30', weekdays: [0, 1, 2, 3, 4], days: 0 },
  { when: 'while it rings', now: '2027-01-06T07:00', weekdays: [0, 1, 2, 3, 4], days: 1 },
  { when: 'Thursday evening', now: '2027-01-07T22:30', weekdays: [0, 1, 2, 3, 4], days: 3 },
  { when: 'its only day has just passed', now: '2027-01-06T07:01', weekdays: [3], days: 7 },
  {
    when: 'by somebody it woke early',
    now: '2027-01-06T06:40',
    weekdays: [0, 1, 2, 3, 4],
    silentUntil: '2027-01-06T08:00',
    days: 1,
  },
])('an alarm at 07:00 rings in $days days, seen $when', (seen) => {
  const { now, weekdays, silentUntil, days } = seen;
  const alarm = { wakeTime: '07:00', weekdays };
  // Without `silentUntil` the third argument ends up undefined, so that the default of 0 applies
  // and no ring is held back.
  const silence = silentUntil && Date.parse(silentUntil);
  expect(daysUntilRing(alarm, new Date(now), silence || undefined)).toBe(days);
});
