import { expect, test } from 'vitest';
import { MemoryStore } from './memory-store';
import { withWorkoutOwnerLock } from './write-chains';

test('tasks of one owner take turns, even after a failure', async () => {
  const store = new MemoryStore();
  const log: string[] = [];
  const task = (name: string, result: () => string) => async () => {
    log.push(`${name} begins`);
    await new Promise((resolve) => setTimeout(resolve, 1));
    log.push(`${name} ends`);
    return result();
  };
  const first = withWorkoutOwnerLock(
    store,
    'ada',
    task('first', () => {
      throw new Error('full');
    }),
  );
  const second = withWorkoutOwnerLock(
    store,
    'ada',
    task('second', () => 'done'),
  );

  await expect(first).rejects.toThrow('full');
  expect(await second).toBe('done');
  expect(log).toEqual(['first begins', 'first ends', 'second begins', 'second ends']);
});

test('other owners and other stores do not wait', async () => {
  const store = new MemoryStore();
  let finish = () => {};
  const slow = withWorkoutOwnerLock(
    store,
    'ada',
    () => new Promise<void>((done) => (finish = done)),
  );

  expect(await withWorkoutOwnerLock(store, 'grace', async () => 'at once')).toBe('at once');
  expect(await withWorkoutOwnerLock(new MemoryStore(), 'ada', async () => 'at once')).toBe(
    'at once',
  );
  finish();
  await slow;
});
