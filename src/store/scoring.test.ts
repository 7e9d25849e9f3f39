/*
 * Checks how a day is scored and how scored days add up to averages and streaks. One base plan and
 * its matching evidence yield 52.5 points, and the table of cases overrides single parts of them
 * to reach the other states and reasons. The persistence tests build ready-made day scores
 * instead, so that they depend on the state and the flag, not on evidence.
 */
import { describe, expect, test } from 'vitest';
import { formatNumber } from '@/i18n/format';
import {
  averageScore,
  type DayEvidence,
  type DayPlan,
  type DayScore,
  persistenceDays,
  persistenceStreak,
  persistenceTotal,
  round2,
  scoreDay,
} from './scoring';

/**
 * The weights add up to 50 + 30 + 10 + 10 = 100, so in the base case the weighted sum equals the
 * score.
 */
const plan: DayPlan = {
  date: '2026-03-01',
  planVersionId: 'plan-v1',
  restDay: false,
  movement: { metric: 'steps', target: 8000, weight: 50 },
  workout: { plannedUnits: 4, weight: 30 },
  habits: [
    { id: 'plan', labelKey: 'habit.plan', weight: 10 },
    { id: 'summary', labelKey: 'habit.summary', weight: 10 },
  ],
};

/**
 * Gives 6000 / 8000 × 50 = 37.5 for movement, 2 / 4 × 30 = 15 for the workout and 0 for the
 * habits: 52.5 in total, below the threshold of 60.
 */
const evidence: DayEvidence = {
  date: '2026-03-01',
  movement: { metric: 'steps', value: 6000, status: 'measured' },
  workout: { completedUnits: 2, confirmed: true, status: 'measured', planned: true },
  habits: [
    { id: 'plan', done: false, status: 'measured' },
    { id: 'summary', done: false, status: 'measured' },
  ],
};

/**
 * Repeats the base workout evidence, because an override replaces the whole workout and has to
 * bring its other fields along.
 */
const session = { completedUnits: 2, confirmed: true, status: 'measured', planned: true } as const;

// Cases list just the fields they are about. Without the workout the score is 37.5 / 70 × 100 =
// 53.57; with movement capped at its target it is 50 + 15 = 65.
test.each<{
  when: string;
  plan?: Partial<DayPlan>;
  evidence?: Partial<DayEvidence>;
  gives: Partial<DayScore>;
}>([
  {
    when: 'half of everything was done',
    gives: {
      state: 'scored',
      score: 52.5,
      weightedSum: 52.5,
      weightApplied: 100,
      persistenceDay: false,
    },
  },
  {
    when: 'more steps than planned were walked',
    evidence: { movement: { metric: 'steps', value: 12_000, status: 'measured' } },
    gives: { score: 65, persistenceDay: true },
  },
  {
    when: 'the workout was another one than planned',
    evidence: { workout: { ...session, planned: false } },
    gives: { state: 'scored', weightApplied: 70, score: 53.57 },
  },
  {
    when: 'the plan has no workout',
    plan: { workout: undefined },
    gives: { weightApplied: 70, score: 53.57 },
  },
  {
    when: 'the workout still waits for its summary',
    evidence: { workout: { ...session, confirmed: false } },
    gives: { state: 'pending', score: null, reasonKey: 'score.note.workoutUnconfirmed' },
  },
  {
    when: 'several components are pending: the first one gives the reason',
    evidence: {
      movement: { metric: 'steps', value: 0, status: 'missing' },
      workout: undefined,
      habits: [],
    },
    gives: { state: 'pending', weightApplied: 100, reasonKey: 'score.note.movementPending' },
  },
  {
    when: 'only the habits are pending',
    evidence: { habits: [] },
    gives: { state: 'pending', reasonKey: 'score.note.habitPending' },
  },
  {
    when: 'something else than steps was measured',
    evidence: { movement: { metric: 'distance', value: 6000, status: 'measured' } },
    gives: { state: 'pending', reasonKey: 'score.note.movementMetricMismatch' },
  },
  {
    when: 'it is a rest day, whatever was done',
    plan: { restDay: true },
    gives: { state: 'rest', score: null, weightApplied: 0, persistenceDay: true },
  },
  {
    when: 'nothing was planned',
    plan: { movement: undefined, workout: undefined, habits: [] },
    gives: {
      state: 'no-plan',
      score: null,
      persistenceDay: false,
      reasonKey: 'score.reason.noPlan',
    },
  },
])('a day is scored when $when', ({ plan: planned, evidence: measured, gives }) => {
  // The merge is shallow, and an explicit undefined overrides too: this is how a case removes the
  // workout from the plan or from the evidence.
  const score = scoreDay({ ...plan, ...planned }, { ...evidence, ...measured });
  expect(score).toMatchObject(gives);
});

test('refuses evidence of another day', () => {
  expect(() => scoreDay(plan, { ...evidence, date: '2026-03-02' })).toThrow(
    'אי התאמה בין תאריך התוכנית 2026-03-01 לתאריך הראיות 2026-03-02',
  );
});

// 1.005 is stored slightly below its decimal value, so plain rounding of 100 times the number
// would give 1 instead of 1.01.
test.each([
  { value: 1.005, rounded: 1.01 },
  { value: 53.571428, rounded: 53.57 },
])('$value is rounded to $rounded', ({ value, rounded }) => {
  expect(round2(value)).toBe(rounded);
});

// The mean is 62.4467, shown as 62.4. Rounding it to 62.45 first would let the second rounding
// turn it into 62.5.
test('an average is rounded only when it is formatted', () => {
  const days = [62.44, 62.45, 62.45].map((score) => ({ state: 'scored', score }) as const);
  expect(formatNumber(averageScore(days).average ?? 0, 1)).toBe('62.4');
});

describe('persistence', () => {
  // Takes a real score for the remaining fields and overrides the rest. The flag repeats the rule
  // of scoreDay: rest days and scores from 60 up count.
  const day = (state: DayScore['state'], score: number | null = null): DayScore => ({
    ...scoreDay(plan, evidence),
    state,
    score,
    persistenceDay: state === 'rest' || (score ?? 0) >= 60,
  });
  const rest = day('rest');
  const good = day('scored', 70);
  const poor = day('scored', 50);
  const open = day('pending');
  const unplanned = day('no-plan');

  // The days run from oldest to newest. In the fourth case the unplanned last day ends the streak
  // at once, yet it is left out of outOf, where rest, good and open make 3.
  test.each([
    { days: [good, rest, good], streak: 2, total: 2, done: 3, outOf: 3 },
    { days: [good, open], streak: 0, total: 1, done: 1, outOf: 2 },
    { days: [poor, good], streak: 1, total: 1, done: 1, outOf: 2 },
    { days: [rest, good, open, unplanned], streak: 0, total: 1, done: 2, outOf: 3 },
    { days: [], streak: 0, total: 0, done: 0, outOf: 0 },
  ])('$done of $outOf days, the last $streak in a row', ({ days, streak, total, done, outOf }) => {
    expect(persistenceStreak(days)).toBe(streak);
    expect(persistenceTotal(days)).toBe(total);
    expect(persistenceDays(days)).toEqual({ done, outOf });
  });
});
