import { expect, test } from 'vitest';
import type { LeaderboardRow } from '@/api/group-schemas';
import type { DayScore } from '@/store/scoring';
import { myAverage } from './use-week';

const days = [5, 7].map((score) => ({ state: 'scored', score }) as DayScore);

test.each([
  { when: 'the league ranks them', row: { average: 0, validDays: 2, eligible: true }, average: 0 },
  { when: 'another phone told of more days', row: { average: 50, validDays: 3 }, average: 50 },
  {
    when: 'the league knows no more than this phone',
    row: { average: 5, validDays: 1 },
    average: 6,
  },
  { when: 'the league knows nothing', row: {}, average: 6 },
])('when $when, the own average is $average', ({ row, average }) => {
  const rows = [{ userId: 'dana', ...row } as LeaderboardRow];
  expect(myAverage({ weekStart: null, weekEnd: null, status: null, rows }, 'dana', days)).toBe(
    average,
  );
});
