import { expect, test } from 'vitest';
import { getExercise } from '@/catalogue';
import { addDays, rangeDays } from '@/store/days';
import { pickDailyWorkout, pickGroupWorkout, plannedWorkoutOf } from './daily-workout';

test('the planned workout stays for the day and changes with it', () => {
  const ids = ['a', 'b', 'c', 'd', 'e'];
  const days = ['2026-03-01', '2026-03-02', '2026-03-03', '2026-03-04', '2026-03-05'];
  const picks = days.map((day) => pickDailyWorkout(ids, 'dana', day));
  expect(picks).toEqual(days.map((day) => pickDailyWorkout(ids, 'dana', day)));
  expect(new Set(picks).size).toBeGreaterThan(1);
  expect(pickDailyWorkout([], 'dana', '2026-03-01')).toBeNull();
  const shared = days.map((day) => pickGroupWorkout(ids, 'the group', day));
  expect(new Set(shared).size).toBeGreaterThan(1);
});

const fit = { ageYears: 30, flags: ['smoker'], equipment: ['stableChair', 'resistanceBand'] };
test.each([
  { who: 'somebody of 30', person: fit, strenuous: true, bands: true },
  { who: 'somebody of 65', person: { ...fit, ageYears: 65 }, strenuous: false, bands: true },
  {
    who: 'a pregnant woman',
    person: { ...fit, flags: ['pregnancy'] },
    strenuous: false,
    bands: true,
  },
  {
    who: 'a patient under orders',
    person: { ...fit, flags: ['clinicianInstruction'] },
    strenuous: false,
    bands: true,
  },
  {
    who: 'somebody of unknown age',
    person: { ...fit, ageYears: null },
    strenuous: false,
    bands: true,
  },
  {
    who: 'somebody with a chair alone',
    person: { ...fit, equipment: ['stableChair'] },
    strenuous: true,
    bands: false,
  },
  { who: 'somebody unknown', person: null, strenuous: false, bands: false },
])('$who is sent to a strenuous workout: $strenuous, to one with bands: $bands', (row) => {
  const year = rangeDays('2026-01-01', addDays('2026-01-01', 364));
  const planned = year.map((day) => getExercise(plannedWorkoutOf('dana', day, row.person) ?? ''));
  expect(planned.some((workout) => workout?.intensity === 'vigorous')).toBe(row.strenuous);
  expect(planned.some((workout) => workout?.category === 'bands')).toBe(row.bands);
  expect(planned).not.toContain(undefined);
});
