import { DatabaseSync } from 'node:sqlite';
import { beforeEach, expect, test, vi } from 'vitest';
import { type Connection, openOnce } from './connection';
import type { Database, SqlRow } from './types';

const pause = () => new Promise((resolve) => setTimeout(resolve, 1));

/** A real SQLite with asynchronous calls, like those of the phone and the browser. */
function connectionInMemory() {
  const sqlite = new DatabaseSync(':memory:');
  const log: string[] = [];
  const connection: Connection = {
    async execAsync(text) {
      await pause();
      log.push(text);
      sqlite.exec(text);
    },
    async prepareAsync(text) {
      await pause();
      const statement = sqlite.prepare(text);
      log.push(`prepare ${text}`);
      return {
        async executeAsync(params) {
          await pause();
          log.push(text);
          const rows = statement.all(...params) as SqlRow[];
          const changes = Number(sqlite.prepare('SELECT changes() AS n').get()?.n);
          return { changes, getAllAsync: async () => rows };
        },
        finalizeAsync: async () => undefined,
      };
    },
  };
  return { connection, log };
}

let database: Database;
let log: string[];

beforeEach(async () => {
  const opened = connectionInMemory();
  log = opened.log;
  database = await openOnce(async () => opened.connection).open('test.db');
  await database.execute('CREATE TABLE meal (id TEXT PRIMARY KEY)');
});

const add = (id: string) => ({ text: 'INSERT INTO meal VALUES (?)', params: [id] });
const meals = async () => (await database.all('SELECT id FROM meal', [])).map((row) => row.id);

test('rolls back a batch with a failing statement, but not the write after it', async () => {
  const batch = database.batch([add('soup'), add('soup')]);
  const written = database.run(add('bread').text, ['bread']);

  await expect(batch).rejects.toThrow('UNIQUE');
  expect(await written).toBe(1);
  expect(await meals()).toEqual(['bread']);
});

test('runs calls in order, and nothing between the statements of a batch', async () => {
  log.length = 0;
  await Promise.all([
    database.batch([add('soup'), add('salad')]),
    database.first('SELECT id FROM meal', []),
    database.execute('DELETE FROM meal'),
  ]);

  expect(log.filter((text) => !text.startsWith('prepare'))).toEqual([
    'BEGIN IMMEDIATE',
    add('').text,
    add('').text,
    'COMMIT',
    'SELECT id FROM meal',
    'DELETE FROM meal',
  ]);
});

test('prepares a statement once, and again after it failed', async () => {
  const { text } = add('');
  await database.run(text, ['soup']);
  await database.run(text, ['salad']);
  await expect(database.run(text, ['soup'])).rejects.toThrow('UNIQUE');
  await database.run(text, ['bread']);

  expect(log.filter((entry) => entry === `prepare ${text}`)).toHaveLength(2);
});

test('shares one connection for each file, and connects again after a failure', async () => {
  const { connection } = connectionInMemory();
  const connect = vi.fn(async () => connection).mockRejectedValueOnce(new Error('in use'));
  const { open } = openOnce(connect);

  await expect(open('ovra.db')).rejects.toThrow('in use');
  const [one, other] = await Promise.all([open('ovra.db'), open('ovra.db')]);

  expect(one).toBe(other);
  expect(connect).toHaveBeenCalledTimes(2);
});
