import { expect, test } from 'vitest';
import { parseStepGoal } from './step-goal';

test.each([
  [' 8000 ', 8000],
  ['08000', 8000],
  ['500', 500],
  ['50000', 50_000],
  ['499', null],
  ['50001', null],
  ['8,000', null],
  ['8000.5', null],
  ['-8000', null],
  ['٨٠٠٠', null],
  ['', null],
])('the goal in %j is %s', (text, goal) => {
  expect(parseStepGoal(text)).toBe(goal);
});
