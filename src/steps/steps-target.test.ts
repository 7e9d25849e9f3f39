import { expect, test, vi } from 'vitest';
import { createStepGoalSaver, parseStepGoal, resolveStepsTarget } from './steps-target';

const goal = { domain: 'steps', status: 'ok', value: 9000, source: 'user' };
const standard = { value: 8000, personal: false, source: null };

test.each([
  { when: 'nothing is set', goals: [], target: standard },
  { when: 'the goal is too small', goals: [{ ...goal, value: 300 }], target: standard },
  { when: 'the goal is too large', goals: [{ ...goal, value: 60_000 }], target: standard },
  { when: 'the goal waits for review', goals: [{ ...goal, status: 'pending' }], target: standard },
  {
    when: 'a valid goal follows invalid ones',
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
  ['10,000', 10_000],
  ['10,00', null],
  ['8000.5', null],
  ['-8000', null],
  ['٨٠٠٠', null],
  ['', null],
])('parses the goal %j as %s', (text, goal) => {
  expect(parseStepGoal(text)).toBe(goal);
});

test('saves one goal at a time, and only while its owner is signed in', async () => {
  let owner: string | null = 'dana';
  const full = vi.fn(async (): Promise<void> => undefined);
  const saveGoal = createStepGoalSaver(full, () => owner);
  const onSaved = vi.fn();

  expect(await saveGoal('noa', '9000', onSaved)).toBe('stale');
  expect(await saveGoal('dana', '499', onSaved)).toBe('invalid');
  expect(full).not.toHaveBeenCalled();

  const twice = [saveGoal('dana', '09000', onSaved), saveGoal('dana', '7000', onSaved)];
  expect(await Promise.all(twice)).toEqual(['saved', 'busy']);
  expect([full.mock.calls, onSaved.mock.calls]).toEqual([[['dana', 9000]], [[9000]]]);

  full.mockRejectedValueOnce(new Error('disk full'));
  await expect(saveGoal('dana', '7000', onSaved)).rejects.toThrow('disk full');
  full.mockImplementationOnce(async () => {
    owner = null;
  });
  expect(await saveGoal('dana', '7000', onSaved)).toBe('stale');
  expect(onSaved).toHaveBeenCalledOnce();
});
