/*
 * Tests the SQLite store on real databases: creating and upgrading the schema, reading and writing
 * rows, and purging an owner. Several tests first bring a database into a particular state with
 * plain SQL, or wrap one of its functions, and then open a store on it. init is what completes the
 * schema, so opening a second store on the same database replays an upgrade.
 */
import { mkdtempSync, readdirSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, test, vi } from 'vitest';
import type { Database } from '@/platform/database/types';
import { openTestDatabase } from '@/testing/database';
import { recordStatements } from '@/testing/recorded-database';
import type { TestRow, TestStore } from '@/testing/stores';
import { buildDdl, tableSpec } from './schema';
import { SqliteStore } from './sqlite-store';
import type { Filter } from './types';

/**
 * Accepts a prepared database, so that a test can open a store on an older, shared or failing one.
 */
async function openedStore(database: Database = openTestDatabase()) {
  const store: TestStore = new SqliteStore({ open: async () => database });
  await store.init();
  return { store, database };
}

test('the schema statements are idempotent', async () => {
  const { store, database } = await openedStore();
  await store.upsert('meal', { id: 'm', title: 'soup' });
  // Without an argument buildDdl assumes an empty database and emits creation statements for
  // everything; their IF NOT EXISTS clauses have to leave the stored meal alone.
  await database.execute(buildDdl().join('\n'));

  expect(await store.get('meal', 'm')).toMatchObject({ title: 'soup' });
  expect(await store.get('app_meta', 'schemaVersion')).toMatchObject({ value: '6' });
});

test('an older database keeps its rows and gains the later columns, with their indexes', async () => {
  const plain = openTestDatabase();
  // Matches whole column lines as buildDdl writes them, including the indent and the trailing
  // comma. A column at the end of its table would not match.
  const later = / {2}"(sampledAt|audioAnalysis)" TEXT,\n/g;
  const older = buildDdl().filter((text) => /TABLE .*"(sleep_night|lab_document)"/.test(text));
  await plain.execute(older.join('\n').replace(later, ''));
  // Inserted as raw text, past the store, to show that a row from before the upgrade is still
  // parsed as JSON.
  await plain.execute(`INSERT INTO "sleep_night" ("id", "epochs") VALUES ('n', '[{"t":1}]')`);

  const { database, sent } = recordStatements(plain);
  const { store } = await openedStore(database);
  const night = await store.get('sleep_night', 'n');
  expect(night).toMatchObject({ epochs: [{ t: 1 }], audioAnalysis: null });
  const analysis = { audioAnalysis: { status: 'done' } };
  await store.upsert('sleep_night', { ...night, ...analysis });
  expect(await store.get('sleep_night', 'n')).toMatchObject(analysis);
  const indexed = await plain.all('PRAGMA index_info("idx_lab_doc_owner")', []);
  expect(indexed.map(({ name }) => name)).toEqual(['ownerId', 'sampledAt']);

  sent.length = 0;
  const execute = vi.spyOn(database, 'execute');
  await store.init();
  expect(sent.filter(({ text }) => !text.startsWith('SELECT'))).toEqual([]);
  expect(execute.mock.calls).toEqual([[expect.stringMatching(/^PRAGMA/)]]);
});

test('opening succeeds if a background task upgrades the database at the same time', async () => {
  const plain = openTestDatabase();
  await plain.execute('CREATE TABLE "smoke_free_day" ("id" TEXT PRIMARY KEY)');
  // Reads the first answer, lets another store finish the upgrade, and only then returns it. The
  // first store therefore continues with an outdated view, in which columns that now exist still
  // seem to be missing.
  const look = vi.fn(plain.all).mockImplementationOnce(async (text, params) => {
    const seen = await plain.all(text, params);
    await openedStore(plain);
    return seen;
  });
  const { store } = await openedStore({ ...plain, all: look });
  expect(await store.all('smoke_free_day')).toEqual([]);
});

test('opens on a full disk if only an index is missing', async () => {
  const { database } = await openedStore();
  await database.execute('DROP INDEX "idx_lab_doc_owner"');
  // Lets everything through except the start of a transaction, which stands for the failing write.
  // A missing index slows queries at most, so opening must not depend on it.
  const execute = async (text: string) => {
    if (text.startsWith('BEGIN')) throw new Error('disk full');
    await database.execute(text);
  };
  const { store } = await openedStore({ ...database, execute });
  expect(await store.all('lab_document')).toEqual([]);
});

test('invalid JSON in a column reads as null', async () => {
  const { store, database } = await openedStore();
  // The text breaks off inside the array. The row must stay readable, with just the damaged column
  // as null.
  await database.execute(`INSERT INTO "day_plan" ("id", "habits") VALUES ('p', '[{')`);
  expect(await store.get('day_plan', 'p')).toMatchObject({ habits: null });
});

test('rows written together are all stored or none', async () => {
  const { store, database } = await openedStore();
  // Makes the database itself reject a negative volume, so the failure happens in the middle of
  // writing rather than in a check beforehand.
  await database.execute(`
    CREATE TRIGGER refuse BEFORE INSERT ON "beverage_entry" WHEN NEW.volumeMl < 0
    BEGIN SELECT RAISE(ABORT, 'no such drink'); END`);
  // Enough rows for more than one statement.
  const drinks: TestRow<'beverage_entry'>[] = Array.from({ length: 6000 }, (_, index) => ({
    id: `d${index}`,
    volumeMl: index === 5999 ? -1 : 200,
  }));
  await expect(store.upsertMany('beverage_entry', drinks)).rejects.toThrow('no such drink');
  expect(await store.all('beverage_entry')).toEqual([]);
});

test('a filter by an unknown column throws instead of matching nothing', async () => {
  const { store } = await openedStore();
  // The cast gets the misspelling past the compiler. At run time it has to throw, above all for
  // removeWhere, where a wrong filter decides which rows are deleted.
  const misspelt = { ownerID: 'ada' } as Filter<'meal'>;
  await expect(store.removeWhere('meal', misspelt)).rejects.toThrow('meal.ownerID');
  await expect(store.all('meal', { where: misspelt })).rejects.toThrow(RangeError);
  expect(() => tableSpec('meals')).toThrow('טבלה לא מוגדרת: meals');
});

test('the file contains no data of a purged owner', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'ovra-'));
  const file = join(folder, 'ovra.db');
  const database = openTestDatabase(file);
  const { store } = await openedStore(database);
  const meals = Array.from({ length: 400 }, (_, index) => ({
    id: `meal-${index}`,
    ownerId: 'noa',
    title: `secret-${index}`,
  }));
  await store.upsertMany('meal', meals);
  // Reads every file in the folder, so that journal files beside the database are searched too.
  // The latin1 encoding maps each byte to one character, which makes binary content searchable.
  const written = () =>
    readdirSync(folder).map((name) => readFileSync(join(folder, name), 'latin1'));
  // Proves that the search finds the titles while they exist; without this, the check after the
  // purge could pass for the wrong reason.
  expect(written().join()).toContain('secret-');

  await store.purgeOwner('noa');
  // Checked while the database is still open, so the purge itself must have removed the content,
  // not the closing.
  expect(written().join()).not.toContain('secret-');
  database.close();
  rmSync(folder, { recursive: true });
});

test('reading before init fails', async () => {
  // Built directly, because openedStore would already call init.
  const store = new SqliteStore({ open: async () => openTestDatabase() });
  await expect(store.all('meal')).rejects.toThrow('מסד הנתונים לא אותחל');
});
