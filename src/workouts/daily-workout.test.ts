import { expect, test } from 'vitest';
import { getExercise } from '@/catalogue';
import { addDays, rangeDays } from '@/store/days';
import { pickDailyWorkout, pickGroupWorkout, plannedWorkoutOf } from './daily-workout';

test('picks the same workout all day, and others on other days', () => {
  const ids = ['a', 'b', 'c', 'd', 'e'];
  const days = ['2026-03-01', '2026-03-02', '2026-03-03', '2026-03-04', '2026-03-05'];
  const picks = days.map((day) => pickDailyWorkout(ids, 'dana', day));
  expect(picks).toEqual(days.map((day) => pickDailyWorkout(ids, 'dana', day)));
  expect(new Set(picks).size).toBeGreaterThan(1);
  expect(pickDailyWorkout([], 'dana', '2026-03-01')).toBeNull();
  const shared = days.map((day) => pickGroupWorkout(ids, 'the group', day));
  expect(new Set(shared).size).toBeGreaterThan(1);
});

test.each([
  { of: 'aged 64', person: { ageYears: 64, flags: ['smoker'] }, strenuous: true },
  { of: 'aged 65', person: { ageYears: 65, flags: [] }, strenuous: false },
  { of: 'with a pregnancy', person: { ageYears: 30, flags: ['pregnancy'] }, strenuous: false },
  {
    of: 'with instructions of a clinician',
    person: { ageYears: 30, flags: ['clinicianInstruction'] },
    strenuous: false,
  },
  { of: 'of unknown age', person: { ageYears: null, flags: [] }, strenuous: true },
  { of: 'without a profile', person: null, strenuous: true },
])('strenuous workouts for an owner $of: $strenuous', ({ person, strenuous }) => {
  const year = rangeDays('2026-01-01', addDays('2026-01-01', 364));
  const planned = year.map((day) => getExercise(plannedWorkoutOf('dana', day, person) ?? ''));
  expect(planned.some((workout) => workout?.intensity === 'vigorous')).toBe(strenuous);
  expect(planned).not.toContain(undefined);
});
