import { expect, test } from 'vitest';
import { openTestDatabase } from '@/testing/database';
import { buildDdl, tableSpec } from './schema';
import { SqliteStore } from './sqlite-store';
import type { Filter, WritableRow } from './types';

async function openedStore(database = openTestDatabase()) {
  const store = new SqliteStore({ open: async () => database });
  await store.init();
  return { store, database };
}

test('every statement of the schema can run again', async () => {
  const { store, database } = await openedStore();
  await store.upsert('meal', { id: 'm', title: 'soup' });
  await store.init();

  expect(await store.get('meal', 'm')).toMatchObject({ title: 'soup' });
  expect(await store.get('app_meta', 'schemaVersion')).toMatchObject({ value: '6' });
  const made = await database.all(
    `SELECT type, count(*) AS n FROM sqlite_master WHERE name NOT LIKE 'sqlite_%' GROUP BY type`,
    [],
  );
  expect(made).toEqual([
    { type: 'index', n: 38 },
    { type: 'table', n: 36 },
  ]);
});

test('nights measured by the first versions are kept and gain the later columns', async () => {
  const database = openTestDatabase();
  const nights = buildDdl().find((text) => text.includes('TABLE IF NOT EXISTS "sleep_night"'));
  await database.execute(
    (nights ?? '').replace(/ {2}"(acousticRhythmWindows|audioAnalysis)" TEXT,\n/g, ''),
  );
  await database.execute(`INSERT INTO "sleep_night" ("id", "epochs") VALUES ('n', '[{"t":1}]')`);

  const { store } = await openedStore(database);
  const night = await store.get('sleep_night', 'n');
  expect(night).toMatchObject({ epochs: [{ t: 1 }], audioAnalysis: null });
  const analysis = { audioAnalysis: { status: 'done' } };
  await store.upsert('sleep_night', { ...night, ...analysis });
  expect(await store.get('sleep_night', 'n')).toMatchObject(analysis);
  await store.init();
});

test('a list that cannot be read is no list', async () => {
  const { store, database } = await openedStore();
  await database.execute(`INSERT INTO "day_plan" ("id", "habits") VALUES ('p', '[{')`);
  expect(await store.get('day_plan', 'p')).toMatchObject({ habits: null });
});

test('of many rows, all are written or none', async () => {
  const { store, database } = await openedStore();
  await database.execute(`
    CREATE TRIGGER refuse BEFORE INSERT ON "beverage_entry" WHEN NEW.volumeMl < 0
    BEGIN SELECT RAISE(ABORT, 'no such drink'); END`);
  // Enough rows for more than one statement.
  const drinks: WritableRow<'beverage_entry'>[] = Array.from({ length: 6000 }, (_, index) => ({
    id: `d${index}`,
    volumeMl: index === 5999 ? -1 : 200,
  }));
  await expect(store.upsertMany('beverage_entry', drinks)).rejects.toThrow('no such drink');
  expect(await store.all('beverage_entry')).toEqual([]);
});

test('a column that does not exist is an error, not a condition that is never met', async () => {
  const { store } = await openedStore();
  const misspelt = { ownerID: 'ada' } as Filter<'meal'>;
  await expect(store.removeWhere('meal', misspelt)).rejects.toThrow('meal.ownerID');
  await expect(store.all('meal', { where: misspelt })).rejects.toThrow(RangeError);
  expect(() => tableSpec('meals')).toThrow('טבלה לא מוגדרת: meals');
});

test('nothing can be read before the store is open', async () => {
  const store = new SqliteStore({ open: async () => openTestDatabase() });
  await expect(store.all('meal')).rejects.toThrow('מסד הנתונים לא אותחל');
});
