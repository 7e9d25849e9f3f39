import { describe, expect, test } from 'vitest';
import { stores, type TestRow, type TestStore } from '@/testing/stores';
import { ownerMetaKeys } from './keys';
import { MemoryStore } from './memory-store';
import type { TableName } from './schema';
import { TABLES } from './schema';

const drink = (id: string, more: TestRow<'beverage_entry'> = {}) => ({
  id,
  ownerId: 'ada',
  date: '2026-03-01',
  volumeMl: 200,
  ...more,
});

const ids = (rows: { id: string }[]) => rows.map(({ id }) => id);

async function withDrinks(store: TestStore) {
  await store.upsertMany('beverage_entry', [
    drink('a', { date: '2026-03-01', volumeMl: 300 }),
    drink('b', { date: '2026-03-02', volumeMl: 100 }),
    drink('c', { date: '2026-03-03', volumeMl: 200 }),
    drink('d', { date: null, ownerId: 'grace' }),
  ]);
  return store;
}

describe.each(stores)('the $backend store', ({ emptyStore }) => {
  test.each([
    { finds: ['a', 'b', 'c', 'd'], by: {} },
    { finds: ['a', 'b', 'c'], by: { where: { ownerId: 'ada' } } },
    { finds: ['b'], by: { where: { ownerId: 'ada', volumeMl: 100 } } },
    { finds: ['a', 'b'], by: { where: { ownerId: 'ada', volumeMl: [100, 300, 900] } } },
    { finds: [], by: { where: { ownerId: [] } } },
    {
      finds: ['b', 'c'],
      by: { between: { column: 'date', from: '2026-03-02', to: '2026-03-03' } },
    },
    { finds: [], by: { between: { column: 'date', from: '2026-03-03', to: '2026-03-02' } } },
  ] as const)('finds $finds', async ({ finds, by }) => {
    const store = await withDrinks(await emptyStore());
    expect(ids(await store.all('beverage_entry', by)).sort()).toEqual(finds);
  });

  test.each([
    { direction: undefined, limit: 0, finds: ['b', 'c', 'a'] },
    { direction: 'desc', limit: undefined, finds: ['a', 'c', 'b'] },
    { direction: 'asc', limit: 2.7, finds: ['b', 'c'] },
  ] as const)('sorts $direction, at most $limit rows', async ({ direction, limit, finds }) => {
    const store = await withDrinks(await emptyStore());
    const orderBy = { column: 'volumeMl', direction } as const;
    const found = await store.all('beverage_entry', { where: { ownerId: 'ada' }, orderBy, limit });
    expect(ids(found)).toEqual(finds);
  });

  test('returns only the requested columns', async () => {
    const store = await withDrinks(await emptyStore());
    const where = { ownerId: 'ada', volumeMl: 100 };
    const found = await store.all('beverage_entry', { where, columns: ['date', 'id'] });
    expect(found).toEqual([{ date: '2026-03-02', id: 'b' }]);
  });

  test('stores JSON and flags, and drops unknown columns', async () => {
    const store = await emptyStore();
    const habits = [{ id: 'sleep', labelKey: 'habit.sleep', weight: 5 }];
    const plan = { id: 'p', restDay: true, habits, mood: 'good' };
    await store.upsert('day_plan', plan);

    const [found] = await store.all('day_plan', { where: { restDay: true } });
    expect(found).toMatchObject({ id: 'p', restDay: 1, habits, workoutId: null });
    expect(found).not.toHaveProperty('mood');
  });

  test('replaces the whole row, and returns copies', async () => {
    const store = await emptyStore();
    await store.upsert('beverage_entry', drink('a', { source: 'manual' }));
    await store.upsert('beverage_entry', drink('a', { volumeMl: 500 }));

    const found = await store.get('beverage_entry', 'a');
    expect(found).toMatchObject({ volumeMl: 500, source: null });
    if (found) found.volumeMl = 1;
    expect(await store.get('beverage_entry', 'a')).toMatchObject({ volumeMl: 500 });
  });

  test('removes the rows that match the filter, and none with an empty one', async () => {
    const store = await withDrinks(await emptyStore());
    expect(await store.removeWhere('beverage_entry', {})).toBe(0);
    expect(await store.removeWhere('beverage_entry', { ownerId: 'ada', volumeMl: 100 })).toBe(1);
    await store.remove('beverage_entry', 'a');
    await store.remove('beverage_entry', 'unknown');
    expect(ids(await store.all('beverage_entry')).sort()).toEqual(['c', 'd']);
    await store.clearAll();
    expect([await store.all('beverage_entry'), await store.all('app_meta')]).toEqual([[], []]);
  });

  test('applies changes of several tables in order', async () => {
    const store = await withDrinks(await emptyStore());
    await store.change([
      { from: 'beverage_entry', where: { ownerId: 'ada' } },
      { from: 'beverage_entry', where: {} },
      { into: 'beverage_entry', rows: [drink('b')] },
      { into: 'tombstone', rows: [{ id: 't', entityId: 'a' }] },
    ]);
    expect(ids(await store.all('beverage_entry')).sort()).toEqual(['b', 'd']);
    expect(ids(await store.all('tombstone'))).toEqual(['t']);
  });

  test('writes thousands of rows at once', async () => {
    const store = await emptyStore();
    const rows = Array.from({ length: 6000 }, (_, index) => drink(`d${index}`));
    await store.upsertMany('beverage_entry', rows);
    await store.upsertMany('beverage_entry', []);
    expect(await store.all('beverage_entry')).toHaveLength(6000);
  });

  test('purges one owner from every table, and keeps the rows of others', async () => {
    const store = await emptyStore();
    const everywhere = async (ownerId: string) => {
      for (const { name, primaryKey, columns } of TABLES) {
        if (!('ownerId' in columns)) continue;
        const row = { [primaryKey]: `${name}-${ownerId}`, ownerId };
        await store.upsert(name, row as TestRow<TableName>);
      }
      await store.upsertMany('meal_item', [
        { id: `rice-${ownerId}`, mealId: `meal-${ownerId}` },
        { id: `fish-${ownerId}`, mealId: `meal-${ownerId}` },
      ]);
      await store.upsert('session_step', {
        id: `step-${ownerId}`,
        sessionId: `workout_session-${ownerId}`,
      });
      await store.upsert('feed_event', { id: `event-${ownerId}`, actorId: ownerId });
      const records = ownerMetaKeys(ownerId).map((key) => ({ key, value: '{}' }));
      await store.upsertMany('app_meta', records);
    };
    const rowsOf = (ownerId: string) =>
      Promise.all(
        TABLES.map(async ({ name }) =>
          (await store.all(name)).filter((row) => JSON.stringify(row).includes(ownerId)),
        ),
      ).then((found) => found.flat().length);
    await everywhere('ada');
    await everywhere('grace');
    const before = await rowsOf('grace');

    expect(await store.purgeOwner('ada')).toBe(before);
    expect(await rowsOf('ada')).toBe(0);
    expect(await rowsOf('grace')).toBe(before);
    expect(await store.purgeOwner('ada')).toBe(0);
  });
});

test('the memory store changes no table when persisting one of them fails', async () => {
  const kept = new Map<string, string>();
  const store: TestStore = new MemoryStore({
    read: (key) => kept.get(key) ?? null,
    write: (key, text) => {
      if (text.includes('too long')) throw new Error('full');
      kept.set(key, text);
    },
    remove: (key) => kept.delete(key),
  });
  await store.upsert('meal', { id: 'm', title: 'soup' });

  const change = store.change([
    { into: 'meal', rows: [{ id: 'm', title: 'salad' }] },
    { into: 'meal_item', rows: [{ id: 'i', name: 'too long' }] },
  ]);

  await expect(change).rejects.toThrow('full');
  expect(await store.all('meal')).toMatchObject([{ title: 'soup' }]);
  expect(await store.all('meal_item')).toEqual([]);
  await store.init();
  expect(await store.all('meal')).toMatchObject([{ title: 'soup' }]);
});
