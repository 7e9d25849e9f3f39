import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { nextTime } from './next-time';

// In 2026 the clock here goes from 02:00 to 03:00 on Friday, March 27.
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
    when: 'right now',
    at: { hour: 8, minute: 30 },
    after: '2026-03-10T08:30',
    next: '2026-03-11T08:30',
  },
  {
    when: 'over the year',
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
    when: 'today, but too late',
    at: { weekday: sunday, hour: 7, minute: 0 },
    after: '2026-03-08T07:01',
    next: '2026-03-15T07:00',
  },
  {
    when: 'the day after an hour that was skipped',
    at: { hour: 2, minute: 30 },
    after: '2026-03-27T04:00',
    next: '2026-03-28T02:30',
  },
])('$when: $next', ({ at, after, next }) => {
  expect(nextTime(at, new Date(after))).toEqual(new Date(next));
});
