import { expect, test } from 'vitest';
import { EXERCISES, getExercise } from '@/catalogue';
import { rangeDays } from '@/store/days';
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

test('replaces only the strenuous workout', () => {
  const ids = EXERCISES.map(({ id }) => id);
  const year = rangeDays('2026-01-01', '2026-12-31');
  const changed = year.filter(
    (day) => plannedWorkoutOf('dana', day) !== pickDailyWorkout(ids, 'dana', day),
  );
  expect(changed.length).toBeGreaterThan(0);
  for (const day of changed) {
    expect(pickDailyWorkout(ids, 'dana', day)).toBe('conditioning-burpees');
    expect(getExercise(plannedWorkoutOf('dana', day) ?? '')?.intensity).toMatch(/light|moderate/);
  }
});
