import { expect, test } from 'vitest';
import { pickDailyWorkout } from './daily-workout';

test('the planned workout stays for the day and changes with it', () => {
  const ids = ['a', 'b', 'c', 'd', 'e'];
  const days = ['2026-03-01', '2026-03-02', '2026-03-03', '2026-03-04', '2026-03-05'];
  const picks = days.map((day) => pickDailyWorkout(ids, 'dana', day));
  expect(picks).toEqual(days.map((day) => pickDailyWorkout(ids, 'dana', day)));
  expect(new Set(picks).size).toBeGreaterThan(1);
  expect(pickDailyWorkout([], 'dana', '2026-03-01')).toBeNull();
});
