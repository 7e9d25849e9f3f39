import { expect, test, vi } from 'vitest';
import { createStepGoalSaver, parseStepGoal } from './step-goal';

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

test('a goal is written once, however often it is asked for', async () => {
  let finish = () => {};
  const write = vi.fn(() => new Promise<void>((resolve) => (finish = resolve)));
  const save = createStepGoalSaver(write, () => 'me');
  const onSaved = vi.fn();

  const first = save('me', '9000', onSaved);
  expect(await save('me', '9000', onSaved)).toBe('busy');
  finish();
  expect(await first).toBe('saved');
  expect(write).toHaveBeenCalledExactlyOnceWith('me', 9000);
  expect(onSaved).toHaveBeenCalledExactlyOnceWith(9000);
});

test('a new owner does not hear of the goal of the one before', async () => {
  let owner = 'me';
  const save = createStepGoalSaver(
    async () => {
      owner = 'you';
    },
    () => owner,
  );
  const onSaved = vi.fn();
  expect(await save('me', '9000', onSaved)).toBe('stale');
  expect(await save('me', '9000', onSaved)).toBe('stale');
  expect(onSaved).not.toHaveBeenCalled();
});

test('after a failed write the goal can be saved again', async () => {
  const write = vi.fn().mockRejectedValueOnce(new Error('full')).mockResolvedValue(undefined);
  const save = createStepGoalSaver(write, () => 'me');
  await expect(save('me', '9000', vi.fn())).rejects.toThrow('full');
  expect(await save('me', '9000', vi.fn())).toBe('saved');
});
