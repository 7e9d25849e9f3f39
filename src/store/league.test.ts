import { describe, expect, test } from 'vitest';
import { stores } from '@/testing/stores';
import { addDays } from './days';
import { DEMO_MEMBERS, DEMO_OWNER_ID } from './demo';
import { getLeague, groupGoalProgress } from './league';
import type { DayScore } from './scoring';
import { appendStandingRevision, buildLeagueTable, computeWeekStanding } from './standings';

const sunday = '2026-03-01';
const duringTheWeek = new Date('2026-03-07T12:00:00.000Z');

/** The standing of a week from Sunday on. A number is the score of a scored day. */
function standing(week: (number | 'pending' | 'rest' | 'no-plan')[], now = duringTheWeek) {
  const days = week.map(
    (day, index): DayScore => ({
      date: addDays(sunday, index),
      state: typeof day === 'number' ? 'scored' : day,
      score: typeof day === 'number' ? day : null,
      components: [],
      weightApplied: 100,
      weightedSum: 0,
      reasonKey: '',
      planVersionId: 'plan-v1',
      persistenceDay: false,
    }),
  );
  return computeWeekStanding({ userId: 'ada', days, now });
}

test.each([
  {
    week: [80, 90, 100, 'pending', 'pending'],
    gives: {
      average: 90,
      validDays: 3,
      plannedDays: 5,
      coverage: 0.6,
      ineligibleReason: 'coverage-below-threshold',
    },
  },
  { week: [100, 100], gives: { coverage: 1, ineligibleReason: 'not-enough-valid-days' } },
  {
    week: ['rest', 'rest', 'no-plan'],
    gives: {
      plannedDays: 0,
      restDays: 2,
      coverage: 0,
      average: null,
      ineligibleReason: 'no-planned-days',
    },
  },
  { week: [80, 90, 91.5, 'rest'], gives: { eligible: true, average: 87.17, coverage: 1 } },
] as const)('the week $week is worth $gives', ({ week, gives }) => {
  expect(standing([...week])).toMatchObject(gives);
});

test('a week becomes final on the Tuesday after it', () => {
  expect(standing([80], new Date('2026-03-09T21:59:59.000Z')).status).toBe('provisional');
  expect(standing([80], new Date('2026-03-09T22:00:00.000Z')).status).toBe('final');
  expect(() => standing([])).toThrow('לא ניתן לחשב דירוג שבועי בלי ימים');
});

test('adds a revision only for a change, and marks one after the close as a correction', () => {
  const closed = new Date('2026-03-20T00:00:00.000Z');
  const first = appendStandingRevision([], standing([80, 90]), duringTheWeek);
  expect(appendStandingRevision(first, standing([90, 80]), closed)).toBe(first);
  const final = appendStandingRevision(first, standing([80, 90], closed), closed);
  const corrected = appendStandingRevision(final, standing([80, 90, 100], closed), closed);

  expect(corrected.map(({ version, reason }) => [version, reason])).toEqual([
    [1, 'initial'],
    [2, 'provisional-update'],
    [3, 'late-data-correction'],
  ]);
  expect(corrected[2]?.changeSummary).toEqual({
    previousAverage: 85,
    previousValidDays: 2,
    previousEligible: false,
  });
  const [row] = buildLeagueTable([{ userId: 'ada', displayName: 'עדה', history: corrected }]);
  expect(row).toMatchObject({ corrected: true, rank: 1 });
});

test('the table ranks by average, then by days, then by name', () => {
  const member = (displayName: string, week: (number | 'rest')[]) => ({
    userId: displayName,
    displayName,
    history: appendStandingRevision([], standing(week), duringTheWeek),
  });
  const table = buildLeagueTable([
    member('תמר', [100]),
    member('גיל', [80, 80, 80]),
    member('אבי', [80, 80, 80]),
    member('בתיה', [99, 99]),
    member('דנה', [80, 80, 80, 80]),
    member('יעל', [80.01, 80.01, 80.01]),
    { userId: 'new', displayName: 'חדש', history: [] },
  ]);
  expect(table.map(({ displayName, rank }) => [displayName, rank])).toEqual([
    ['יעל', 1],
    ['דנה', 2],
    ['אבי', 3],
    ['גיל', 4],
    ['בתיה', null],
    ['תמר', null],
  ]);
});

test.each([
  { target: 24, achieved: 18, gives: { ratio: 0.75, percent: 75, remaining: 6 } },
  { target: 24, achieved: 30, gives: { ratio: 1, percent: 100, remaining: 0 } },
  { target: 0, achieved: 3, gives: { ratio: 0, percent: 0, remaining: 0 } },
])('$achieved of $target', ({ gives, ...goal }) => {
  expect(groupGoalProgress(goal)).toEqual(gives);
});

describe.each(stores)('the league in the $backend store', ({ emptyStore }) => {
  const week = { anyDay: sunday, stepsTarget: 8000, workoutId: null, timeZone: 'Asia/Jerusalem' };

  test('ranks the owner among the demo members', async () => {
    const store = await emptyStore();
    const { rows, myRow } = await getLeague(store, { ...week, ownerId: 'ada', now: duringTheWeek });
    expect(rows).toHaveLength(DEMO_MEMBERS.length + 1);
    expect(myRow).toMatchObject({ displayName: 'אני', rank: null });
    const gideon = rows.find(({ userId }) => userId === DEMO_MEMBERS[4]?.userId);
    expect(gideon?.standing).toMatchObject({
      validDays: 3,
      pendingDays: 3,
      restDays: 1,
      coverage: 0.5,
    });
  });

  test('lists the demo owner once, and leaves out future days', async () => {
    const store = await emptyStore();
    const now = new Date('2026-03-02T12:00:00.000Z');
    const { rows } = await getLeague(store, { ...week, ownerId: DEMO_OWNER_ID, now });
    expect(rows).toHaveLength(DEMO_MEMBERS.length);
    expect(Math.max(...rows.map(({ standing }) => standing.validDays))).toBe(2);
  });
});
