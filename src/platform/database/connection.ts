import { oneAtATime } from '../in-turn';
import type { Database, DatabaseFacility, SqlRow, SqlValue } from './types';

type PreparedStatement = {
  executeAsync(
    params: SqlValue[],
  ): Promise<{ readonly changes: number; getAllAsync(): Promise<SqlRow[]> }>;
  finalizeAsync(): Promise<void>;
};

/** What phone and browser both offer; the library's other half fails in a browser. */
export type Connection = {
  execAsync(text: string): Promise<void>;
  prepareAsync(text: string): Promise<PreparedStatement>;
};

/** Enough for every text the application repeats; the rest are texts with long lists of values. */
const STATEMENTS_KEPT = 60;

/** Preparing costs as much as a small read, so statements are kept by their text. */
function keepStatements(connection: Connection) {
  const kept = new Map<string, PreparedStatement>();

  async function forget(text: string) {
    const statement = kept.get(text);
    kept.delete(text);
    await statement?.finalizeAsync().catch(() => undefined);
  }

  return async function execute(text: string, params: readonly SqlValue[]) {
    const statement = kept.get(text) ?? (await connection.prepareAsync(text));
    // Put back at the end: the first one in the map is the one unused for longest.
    kept.delete(text);
    kept.set(text, statement);
    try {
      const result = await statement.executeAsync([...params]);
      // Reading to the end also lets go of the rows, which would hold up the next write.
      return { changes: result.changes, rows: await result.getAllAsync() };
    } catch (error) {
      await forget(text);
      throw error;
    } finally {
      const [oldest] = kept.keys();
      if (kept.size > STATEMENTS_KEPT && oldest !== undefined) await forget(oldest);
    }
  };
}

function databaseOver(connection: Connection): Database {
  const execute = keepStatements(connection);
  // Whatever else ran during a transaction would become part of it.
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
          // A full disk ends the transaction by itself; the first error is the one that counts.
          await connection.execAsync('ROLLBACK').catch(() => undefined);
          throw error;
        }
      }),
  };
}

/** A second connection to an open file can break the first one, so each name has one. */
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
