import { expect, test } from 'vitest';
import type { LeaderboardRow } from '@/api/group-schemas';
import type { DayScore } from '@/store/scoring';
import { myAverage } from './use-league-week';

const days = [5, 7].map((score) => ({ state: 'scored', score }) as DayScore);

test.each([
  {
    when: 'the league ranks the owner',
    row: { average: 0, validDays: 2, eligible: true },
    average: 0,
  },
  { when: 'the league does not rank the owner yet', row: { average: 50 }, average: 6 },
  { when: 'the league has no average', row: { average: null, eligible: true }, average: 6 },
])('the average is $average when $when', ({ row, average }) => {
  const rows = [{ userId: 'dana', ...row } as LeaderboardRow];
  expect(myAverage({ weekStart: null, weekEnd: null, status: null, rows }, 'dana', days)).toBe(
    average,
  );
});
