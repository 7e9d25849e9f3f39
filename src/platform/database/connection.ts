import { oneAtATime } from '../in-turn';
import type { Database, DatabaseFacility, SqlRow, SqlValue } from './types';

type PreparedStatement = {
  executeAsync(
    params: SqlValue[],
  ): Promise<{ readonly changes: number; getAllAsync(): Promise<SqlRow[]> }>;
  finalizeAsync(): Promise<void>;
};

/** The part of expo-sqlite's interface that the browser's SQLite has too. */
export type Connection = {
  execAsync(text: string): Promise<void>;
  prepareAsync(text: string): Promise<PreparedStatement>;
};

/** More than the application has of repeated statements; the rest have value lists of any length. */
const MAX_CACHED_STATEMENTS = 60;

/** Caches prepared statements by their text: preparing one costs as much as a small read. */
function cacheStatements(connection: Connection) {
  const cache = new Map<string, PreparedStatement>();

  async function evict(text: string) {
    const statement = cache.get(text);
    cache.delete(text);
    await statement?.finalizeAsync().catch(() => undefined);
  }

  return async function execute(text: string, params: readonly SqlValue[]) {
    const statement = cache.get(text) ?? (await connection.prepareAsync(text));
    // Moved to the end, so that the first entry of the map is the least recently used.
    cache.delete(text);
    cache.set(text, statement);
    try {
      const result = await statement.executeAsync([...params]);
      // Reading all rows also releases the read lock, which would block the next write.
      return { changes: result.changes, rows: await result.getAllAsync() };
    } catch (error) {
      await evict(text);
      throw error;
    } finally {
      const [oldest] = cache.keys();
      if (cache.size > MAX_CACHED_STATEMENTS && oldest !== undefined) await evict(oldest);
    }
  };
}

function databaseOver(connection: Connection): Database {
  const execute = cacheStatements(connection);
  // A statement that ran during a transaction would become part of it.
  const inTurn = oneAtATime();

  return {
    execute: (text) => inTurn(() => connection.execAsync(text)),
    run: (text, params) => inTurn(async () => (await execute(text, params)).changes),
    all: (text, params) => inTurn(async () => (await execute(text, params)).rows),
    first: (text, params) => inTurn(async () => (await execute(text, params)).rows[0] ?? null),
    batch: (statements) =>
      inTurn(async () => {
        await connection.execAsync('BEGIN IMMEDIATE');
        try {
          for (const { text, params } of statements) await execute(text, params);
          await connection.execAsync('COMMIT');
        } catch (error) {
          // Fails if a full disk has ended the transaction; the first error is the one to report.
          await connection.execAsync('ROLLBACK').catch(() => undefined);
          throw error;
        }
      }),
  };
}

/** Shares one connection for each file: a second one could break the first. */
export function openOnce(connect: (name: string) => Promise<Connection>): DatabaseFacility {
  const open = new Map<string, Promise<Database>>();
  return {
    open(name) {
      const existing = open.get(name);
      if (existing) return existing;
      const opening = connect(name).then(databaseOver);
      open.set(name, opening);
      opening.catch(() => open.delete(name));
      return opening;
    },
  };
}
