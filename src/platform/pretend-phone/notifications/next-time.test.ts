import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { nextTime } from './next-time';

// Daylight saving time begins on Friday, March 27, 2026, when 02:00 becomes 03:00.
beforeAll(() => vi.stubEnv('TZ', 'Asia/Jerusalem'));
afterAll(() => vi.unstubAllEnvs());

const sunday = 1;
const friday = 6;

test.each([
  {
    when: 'still today',
    at: { hour: 8, minute: 30 },
    after: '2026-03-10T08:29',
    next: '2026-03-10T08:30',
  },
  {
    when: 'now, so tomorrow',
    at: { hour: 8, minute: 30 },
    after: '2026-03-10T08:30',
    next: '2026-03-11T08:30',
  },
  {
    when: 'in the next year',
    at: { hour: 0, minute: 0 },
    after: '2026-12-31T12:00',
    next: '2027-01-01T00:00',
  },
  {
    when: 'later this week',
    at: { weekday: friday, hour: 7, minute: 0 },
    after: '2026-03-10T12:00',
    next: '2026-03-13T07:00',
  },
  {
    when: 'earlier today, so next week',
    at: { weekday: sunday, hour: 7, minute: 0 },
    after: '2026-03-08T07:01',
    next: '2026-03-15T07:00',
  },
  {
    when: 'after a day whose clock change skipped it',
    at: { hour: 2, minute: 30 },
    after: '2026-03-27T04:00',
    next: '2026-03-28T02:30',
  },
])('$when: $next', ({ at, after, next }) => {
  expect(nextTime(at, new Date(after))).toEqual(new Date(next));
});
