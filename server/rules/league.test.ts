import { expect, test } from 'vitest';
import { isDecided, rankMembers, weekStanding } from './league';

/** A number is the score of a day. */
const standing = (week: readonly (number | 'pending' | 'rest' | 'no-plan')[]) =>
  weekStanding(
    week.map((day) =>
      typeof day === 'number' ? { state: 'scored', score: day } : { state: day, score: null },
    ),
  );

test.each([
  { week: [80, 90, 100, 'pending', 'pending'], average: 90, validDays: 3, eligible: false },
  { week: [100, 100], average: 100, validDays: 2, eligible: false },
  { week: ['rest', 'rest', 'no-plan'], average: null, validDays: 0, eligible: false },
  { week: [], average: null, validDays: 0, eligible: false },
  { week: [80, 90, 91, 'rest'], average: 87, validDays: 3, eligible: true },
  { week: [80, 80, 80, 81, 'pending'], average: 80.25, validDays: 4, eligible: true },
] as const)('the week $week is ranked: $eligible', ({ week, ...gives }) => {
  expect(standing(week)).toEqual(gives);
});

test.each([
  { told: '2026-03-03T20:00:00Z', isDecided: false },
  { told: '2026-03-03T22:00:00Z', isDecided: true },
])('an open Tuesday is missed when its phone spoke at $told: $isDecided', ({ told, ...gives }) => {
  const day = { date: '2026-03-03', timezone: 'Asia/Jerusalem', deviceUpdatedAt: told };
  expect(isDecided({ ...day, state: 'pending' })).toBe(gives.isDecided);
  expect(isDecided({ ...day, state: 'scored' })).toBe(true);
});

test('the league ranks by average, then by days, then by name', () => {
  const member = (displayName: string | null, week: (number | 'rest')[]) => ({
    displayName,
    ...standing(week),
  });
  const members = rankMembers([
    member('תמר', [100]),
    member('גיל', [80, 80, 80]),
    member('אבי', [80, 80, 80]),
    member('בתיה', [99, 99]),
    member('דנה', [80, 80, 80, 80]),
    member('יעל', [80.01, 80.01, 80.01]),
    member(null, []),
  ]);
  expect(members.map(({ displayName, rank }) => [displayName, rank])).toEqual([
    ['יעל', 1],
    ['דנה', 2],
    ['אבי', 3],
    ['גיל', 4],
    [null, null],
    ['בתיה', null],
    ['תמר', null],
  ]);
});
