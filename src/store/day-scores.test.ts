import { describe, expect, test } from 'vitest';
import { importSamples } from '@/testing/samples';
import { stores } from '@/testing/stores';
import { ensureDayPlan, isRestDay, setRestDay } from './day-plans';
import { getDayScore, getHabitEvidence, getRangeScores, getWeekScores } from './day-scores';
import { markHabit } from './habit-logs';
import { dayEvidenceStatus } from './scoring';
import type { Store } from './types';

const ownerId = 'ada';
const timeZone = 'Asia/Jerusalem';
const options = {
  profile: null,
  stepsTarget: 8000,
  workoutId: 'taichi-open-close',
  timeZone,
  // A Tuesday.
  now: new Date('2026-03-03T12:00:00.000Z'),
};
const today = '2026-03-03';
const yesterday = '2026-03-02';

function walk(store: Store, date: string, value: number) {
  const sample = {
    id: date,
    ownerId,
    metric: 'steps',
    sourceRecordId: date,
    source: { sourceId: 'phone', kind: 'phone', displayName: 'הטלפון', version: null },
    startAt: `${date}T08:00:00.000Z`,
    endAt: `${date}T09:00:00.000Z`,
    value,
    unit: 'count',
    receivedAt: `${date}T10:00:00.000Z`,
    revision: 1,
  } as const;
  return importSamples(store, [sample], timeZone);
}

describe.each(stores)('days in the $backend store', ({ emptyStore }) => {
  test('yesterday without a workout and without habits is scored by its steps', async () => {
    const store = await emptyStore();
    await walk(store, yesterday, 8000);
    const score = await getDayScore(store, ownerId, yesterday, options);
    expect(score).toMatchObject({ state: 'scored', score: 50 });
  });

  const own = { state: 'completed', planned: true, confirmed: true } as const;
  const other = { ...own, planned: false };
  const awaiting = { state: 'awaiting-summary', confirmed: false } as const;
  test.each([
    // Half of 50, all of 30, one of the two habits of 10.
    {
      did: 'the planned workout, twice',
      sessions: [{ completedUnits: 1 }, { completedUnits: 4 }],
      score: 65,
    },
    {
      did: 'the planned workout, and all of it again without a summary',
      sessions: [{ completedUnits: 4, ...awaiting }, { completedUnits: 4 }],
      score: 65,
    },
    {
      did: 'a part of the planned workout, and then all of it without a summary',
      sessions: [{ completedUnits: 3 }, { completedUnits: 4, ...awaiting }],
      score: null,
    },
    {
      did: 'the planned workout and then a longer other one',
      sessions: [{ completedUnits: 4 }, { ...other, completedUnits: 5 }],
      score: 65,
    },
    {
      did: 'a whole other workout and then one step of the planned one',
      sessions: [{ ...other, completedUnits: 5 }, { completedUnits: 1 }],
      // Of 70, as after the other one alone.
      score: 50,
    },
    {
      did: 'starting another workout without a finished step',
      sessions: [{ ...other, completedUnits: 0 }],
      score: 35,
    },
    {
      did: 'only another workout',
      sessions: [{ completedUnits: 0 }, { ...other, completedUnits: 1 }],
      // Of 70.
      score: 50,
    },
    {
      did: 'the planned workout without a summary',
      sessions: [{ completedUnits: 4, ...awaiting }],
      score: null,
    },
    {
      did: 'a workout that is still running',
      sessions: [{ state: 'active', completedUnits: 4 }],
      score: 35,
    },
  ])('the score is $score after $did', async ({ sessions, score }) => {
    const store = await emptyStore();
    await walk(store, yesterday, 4000);
    await store.upsertMany('workout_session', [
      ...sessions.map((session, index) => ({
        ...{ id: `s${index}`, ownerId, date: yesterday, ...own },
        ...session,
      })),
      { ...own, id: 'hers', ownerId: 'grace', date: yesterday, completedUnits: 9 },
    ]);
    const habit = { id: 'h', ownerId, date: yesterday, habitId: 'review-plan', done: true };
    await store.upsert('habit_log', habit);
    expect(await getDayScore(store, ownerId, yesterday, options)).toMatchObject({ score });
  });

  test('today is pending, and so is a past day without step data', async () => {
    const store = await emptyStore();
    await walk(store, today, 9000);
    const scores = await getRangeScores(store, ownerId, [today, yesterday], options);
    expect(scores).toMatchObject([
      { state: 'pending', reasonKey: 'score.note.workoutUnconfirmed' },
      { state: 'pending', reasonKey: 'score.note.movementPending' },
    ]);
    expect(scores.map(dayEvidenceStatus)).toEqual(['pending', 'missing']);
  });

  test.each([
    { day: today, open: { state: 'pending', reasonKey: 'score.note.habitPending' } },
    { day: yesterday, open: { state: 'scored', score: 90 } },
  ])(
    '$day has a full score once both habits are marked, also when marked twice',
    async ({ day, open }) => {
      const store = await emptyStore();
      await walk(store, day, 8000);
      await store.upsert('workout_session', {
        ...{ id: 'a', ownerId, date: day, state: 'completed', completedUnits: 4 },
        ...{ planned: true, confirmed: true },
      });
      const mark = (habitId: string, isDone: boolean) =>
        markHabit(store, { ownerId, date: day, habitId }, isDone);

      await Promise.all([
        mark('review-plan', true),
        mark('day-summary', true),
        mark('day-summary', true),
      ]);
      expect(await getDayScore(store, ownerId, day, options)).toMatchObject({ score: 100 });
      expect(await store.all('habit_log')).toHaveLength(2);

      await mark('day-summary', false);
      expect(await getDayScore(store, ownerId, day, options)).toMatchObject(open);
      const isPast = day === yesterday;
      const habits = ['review-plan', 'day-summary'];
      expect(await getHabitEvidence(store, ownerId, day, habits, isPast)).toEqual([
        { id: 'review-plan', done: true, status: 'measured' },
        { id: 'day-summary', done: false, status: isPast ? 'measured' : 'pending' },
      ]);
    },
  );

  test('a stored plan keeps its targets when the settings change', async () => {
    const store = await emptyStore();
    await Promise.all([
      getDayScore(store, ownerId, today, options),
      getWeekScores(store, ownerId, today, { ...options, stepsTarget: 500 }),
    ]);
    await setRestDay(store, ownerId, today, { isRest: true, stepsTarget: 600, workoutId: null });
    const plans = await store.all('day_plan', { where: { date: today } });
    expect(plans).toMatchObject([{ movementTarget: 8000, workoutPlannedUnits: 4, restDay: 1 }]);
  });

  test('a rest day can be set and taken back', async () => {
    const store = await emptyStore();
    const plan = { stepsTarget: 8000, workoutId: 'unknown' };
    const resting = await setRestDay(store, ownerId, today, { ...plan, isRest: true });
    expect(resting).toMatchObject({ restDay: 1, workoutId: null, workoutWeight: null });
    expect(await getDayScore(store, ownerId, today, options)).toMatchObject({ state: 'rest' });
    expect(await isRestDay(store, ownerId, today)).toBe(true);
    await setRestDay(store, ownerId, today, { ...plan, isRest: false });
    expect(await ensureDayPlan(store, ownerId, today, plan)).toEqual({ ...resting, restDay: 0 });
  });

  test('scores keep the order of the requested dates, without future days', async () => {
    const store = await emptyStore();
    await walk(store, '2026-03-01', 8000);
    const dates = ['2026-03-04', yesterday, '2026-03-01'];
    const range = await getRangeScores(store, ownerId, dates, options);
    expect(range.map(({ date, score }) => [date, score])).toEqual([
      [yesterday, null],
      ['2026-03-01', 50],
    ]);
    const week = await getWeekScores(store, ownerId, today, options);
    expect(week.map(({ date }) => date)).toEqual(['2026-03-01', yesterday, today]);
    expect(await getRangeScores(store, ownerId, ['2026-03-04'], options)).toEqual([]);
  });

  test('days before the profile was created have neither a score nor a plan', async () => {
    const store = await emptyStore();
    await walk(store, '2026-03-01', 45);
    const profile = { createdAt: `${yesterday}T20:00:00.000Z` };
    const week = await getWeekScores(store, ownerId, today, { ...options, profile });
    expect(week.map(({ date }) => date)).toEqual([yesterday, today]);
    expect(await store.all('day_plan', { where: { date: '2026-03-01' } })).toEqual([]);
  });

  test.each([
    { joined: '20:00', steps: 450, first: { state: 'no-plan', score: null } },
    { joined: '20:00', steps: 8000, first: { state: 'scored', score: 60 } },
    { joined: '11:00', steps: 450, first: { state: 'scored', score: 12.81 } },
  ])('a first day from $joined with $steps steps is $first', async ({ joined, steps, first }) => {
    const store = await emptyStore();
    await walk(store, yesterday, steps);
    await markHabit(store, { ownerId, date: yesterday, habitId: 'review-plan' }, true);
    const profile = { createdAt: `${yesterday}T${joined}:00.000+02:00` };
    const scoresAt = (now: Date) =>
      getRangeScores(store, ownerId, [yesterday], { ...options, profile, now });

    expect(await scoresAt(options.now)).toMatchObject([first]);
    expect(await scoresAt(new Date(`${yesterday}T21:00:00.000Z`))).toMatchObject([
      { state: 'pending' },
    ]);
  });
});
