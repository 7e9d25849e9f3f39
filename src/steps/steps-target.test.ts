import { expect, test } from 'vitest';
import { parseStepGoal, resolveStepsTarget } from './steps-target';

const goal = { domain: 'steps', status: 'ok', value: 9000, source: 'user' };
const standard = { value: 8000, personal: false, source: null };

test.each([
  { when: 'nothing is set', goals: [], target: standard },
  { when: 'the goal is too small', goals: [{ ...goal, value: 300 }], target: standard },
  { when: 'the goal is too large', goals: [{ ...goal, value: 60_000 }], target: standard },
  { when: 'the goal waits for review', goals: [{ ...goal, status: 'pending' }], target: standard },
  {
    when: 'a sound goal follows others',
    goals: [
      { ...goal, domain: 'water' },
      { ...goal, value: 60_000 },
      { ...goal, status: null },
    ],
    target: { value: 9000, personal: true, source: 'user' },
  },
])('the daily target is $target.value when $when', ({ goals, target }) => {
  expect(resolveStepsTarget(goals)).toEqual(target);
});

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
