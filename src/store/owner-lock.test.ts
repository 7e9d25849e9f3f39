import { describe, expect, test, vi } from 'vitest';
import { stores } from '@/testing/stores';
import { sleepAlarmsKey } from './keys';
import { MemoryStore } from './memory-store';
import { OwnerDeletedError, onWritten, withWorkoutOwnerLock } from './owner-lock';
import { saveProfile } from './profile';
import type { LockedStore } from './types';
import { saveWeight } from './weight';

test('tasks of one owner run one after the other, also after a failure', async () => {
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

test('tasks of other owners and other stores run at once', async () => {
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

test('taking the lock again inside a task fails instead of deadlocking', async () => {
  const store = new MemoryStore();
  const inside = withWorkoutOwnerLock(store, 'ada', async (store) => {
    await expect(withWorkoutOwnerLock(store, 'ada', async () => 'never')).rejects.toThrow(
      'The write chain of ada is held',
    );
    await saveWeight(store, { ownerId: 'ada', valueKg: 70, measuredAt: '2026-03-01' });
  });
  await expect(inside).rejects.toThrow('The write chain of ada is held');
});

const day = { id: 'day', ownerId: 'ada', date: '2026-03-01', markedAt: '' };
const fail = () => Promise.reject(new Error('full'));
test.each<{ what: string; task: (store: LockedStore) => Promise<unknown>; told: string[] }>([
  { what: 'a row', task: (store) => store.upsert('smoke_free_day', day), told: ['ada'] },
  {
    what: 'a row before it failed',
    task: (store) => store.upsert('smoke_free_day', day).then(fail),
    told: ['ada'],
  },
  // A screen that retries on every notification would loop forever.
  {
    what: 'nothing, as the disk was full',
    task: (store) => {
      vi.spyOn(MemoryStore.prototype, 'upsertMany').mockImplementationOnce(fail);
      return store.upsert('smoke_free_day', day);
    },
    told: [],
  },
  {
    what: 'a small record',
    task: (store) =>
      store.upsert('app_meta', { key: sleepAlarmsKey('ada'), value: '', updatedAt: '' }),
    told: [],
  },
])('a task that wrote $what notifies of $told', async ({ task, told }) => {
  const heard: string[] = [];
  const stopListening = onWritten((ownerId) => heard.push(ownerId));
  await withWorkoutOwnerLock(new MemoryStore(), 'ada', task).catch(() => undefined);
  stopListening();
  expect(heard).toEqual(told);
});

describe.each(stores)('in the $backend store', ({ emptyStore }) => {
  const ownerId = 'ada';
  const zone = 'Asia/Jerusalem';
  const weight = { ownerId, valueKg: 64, measuredAt: '2026-03-01' };

  test('concurrent changes of one row are both kept', async () => {
    const store = await emptyStore();
    await Promise.all([
      saveProfile(store, { ownerId, displayName: 'עדה' }, zone),
      saveProfile(store, { ownerId, goal: 'habits' }, zone),
    ]);
    expect(await store.get('profile', ownerId)).toMatchObject({
      displayName: 'עדה',
      goal: 'habits',
    });
  });

  test('deleting an owner also discards pending writes, and the owner can be created again', async () => {
    const store = await emptyStore();
    await saveProfile(store, { ownerId, displayName: 'עדה' }, zone);
    const before = saveWeight(store, weight);
    const deleted = store.purgeOwner('ada');
    const again = store.purgeOwner('ada');
    const late = saveProfile(store, { ownerId, goal: 'habits' }, zone);

    await before;
    // The profile, its queued operation, and the weight.
    expect(await deleted).toBe(3);
    expect(await again).toBe(0);
    await expect(late).rejects.toThrow(OwnerDeletedError);
    expect(await store.all('profile')).toEqual([]);

    const anew = await saveProfile(store, { ownerId }, zone);
    expect(anew).toMatchObject({ displayName: '', revision: 1 });
  });

  test('pending writes are kept when the deletion fails', async () => {
    const store = await emptyStore();
    await saveWeight(store, weight);
    vi.spyOn(store, 'change').mockRejectedValueOnce(new Error('disk full'));
    const deleted = store.purgeOwner('ada');
    const late = saveWeight(store, { ...weight, valueKg: 65 });
    await expect(deleted).rejects.toThrow('disk full');
    await late;
    expect(await store.all('body_measurement')).toMatchObject([{ value: 65 }]);
  });
});
