import { expect, test } from 'vitest';
import { getExercise } from '@/catalogue';
import { addDays, rangeDays } from '@/store/days';
import { pickDailyWorkout, plannedWorkoutOf } from './daily-workout';

test('the planned workout stays for the day and changes with it', () => {
  const ids = ['a', 'b', 'c', 'd', 'e'];
  const days = ['2026-03-01', '2026-03-02', '2026-03-03', '2026-03-04', '2026-03-05'];
  const picks = days.map((day) => pickDailyWorkout(ids, 'dana', day));
  expect(picks).toEqual(days.map((day) => pickDailyWorkout(ids, 'dana', day)));
  expect(new Set(picks).size).toBeGreaterThan(1);
  expect(pickDailyWorkout([], 'dana', '2026-03-01')).toBeNull();
});

test.each([
  { who: 'somebody of 64', person: { ageYears: 64, flags: ['smoker'] }, strenuous: true },
  { who: 'somebody of 65', person: { ageYears: 65, flags: [] }, strenuous: false },
  { who: 'a pregnant woman', person: { ageYears: 30, flags: ['pregnancy'] }, strenuous: false },
  {
    who: 'a patient under orders',
    person: { ageYears: 30, flags: ['clinicianInstruction'] },
    strenuous: false,
  },
  { who: 'somebody of unknown age', person: { ageYears: null, flags: [] }, strenuous: true },
  { who: 'somebody unknown', person: null, strenuous: true },
])('$who is sent to a strenuous workout: $strenuous', ({ person, strenuous }) => {
  const year = rangeDays('2026-01-01', addDays('2026-01-01', 364));
  const planned = year.map((day) => getExercise(plannedWorkoutOf('dana', day, person) ?? ''));
  expect(planned.some((workout) => workout?.intensity === 'vigorous')).toBe(strenuous);
  expect(planned).not.toContain(undefined);
});
