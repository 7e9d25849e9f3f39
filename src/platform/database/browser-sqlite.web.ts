import { AccessHandlePoolVFS, type PrivateFiles } from '@browser-sqlite/AccessHandlePoolVFS';
import {
  Factory,
  SQLITE_FULL,
  SQLITE_OPEN_CREATE,
  SQLITE_OPEN_READWRITE,
  SQLITE_ROW,
} from '@browser-sqlite/sqlite-api';
import load from '@browser-sqlite/wa-sqlite';
import address from '@browser-sqlite/wa-sqlite.wasm';
import type { Connection } from './connection';
import { retry } from './retry';
import type { SqlRow, SqlValue } from './types';

/** The folder of the database files. Renaming it would lose existing databases. */
const FOLDER = 'expo-sqlite';

/**
 * Turns the exceptions of a full disk into SQLite's error code. An exception thrown through the
 * WebAssembly code would leave the transaction open, and lose everything written later.
 */
function returnErrorWhenFull(files: PrivateFiles) {
  for (const call of ['jWrite', 'jTruncate', 'jSync'] as const) {
    const work = files[call].bind(files);
    files[call] = (...args) => {
      try {
        return work(...args);
      } catch {
        return SQLITE_FULL;
      }
    };
  }
  return files;
}

async function start() {
  const program = { locateFile: () => address };
  async function openFiles() {
    // Fails at once in a browser without a private file system, where retrying is pointless.
    await navigator.storage.getDirectory();
    return retry(() => AccessHandlePoolVFS.create(FOLDER, program));
  }
  const opening = openFiles();
  const loading = load(program);
  // Otherwise the next attempt could not open the files.
  loading.catch(async () => (await opening).close()).catch(() => undefined);
  const [files] = await Promise.all([opening, loading]);
  const sqlite = Factory(program);
  sqlite.vfs_register(returnErrorWhenFull(files), true);
  return sqlite;
}

type Sqlite = Awaited<ReturnType<typeof start>>;
let started: Promise<Sqlite> | undefined;

/** Loads SQLite once. After a failure, the next call tries again. */
function startSqlite(): Promise<Sqlite> {
  started ??= start().catch((error) => {
    started = undefined;
    throw error;
  });
  return started;
}

function bind(sqlite: Sqlite, statement: number, place: number, value: SqlValue) {
  if (value === null) sqlite.bind_null(statement, place);
  else if (typeof value === 'string') sqlite.bind_text(statement, place, value);
  else if (Number.isInteger(value)) sqlite.bind_int64(statement, place, BigInt(value));
  else sqlite.bind_double(statement, place, value);
}

async function prepare(sqlite: Sqlite, database: number, text: string) {
  const statements = sqlite.statements(database, text, { unscoped: true });
  const { value: statement } = await statements.next();
  await statements.return(undefined);
  if (!statement) throw new Error(`Not a statement: ${text}`);
  return statement as number;
}

export async function connect(name: string): Promise<Connection> {
  const sqlite = await startSqlite();
  const database = await sqlite.open_v2(name, SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE);
  // The write-ahead log makes writes four times as fast. Without shared memory, which browsers lack,
  // SQLite allows it only in exclusive locking mode.
  await sqlite.exec(database, 'PRAGMA locking_mode = EXCLUSIVE; PRAGMA journal_mode = WAL');

  return {
    async execAsync(text) {
      await sqlite.exec(database, text);
    },
    async prepareAsync(text) {
      const statement = await prepare(sqlite, database, text);

      async function executeAsync(params: readonly SqlValue[]) {
        params.forEach((value, index) => {
          bind(sqlite, statement, index + 1, value);
        });
        const rows: SqlRow[] = [];
        try {
          let columns: readonly string[] = [];
          while ((await sqlite.step(statement)) === SQLITE_ROW) {
            // Not before the first step: a column may have been added since the statement was prepared.
            if (rows.length === 0) columns = sqlite.column_names(statement);
            const values = sqlite.row(statement);
            const row: SqlRow = {};
            for (const [index, column] of columns.entries()) row[column] = values[index] ?? null;
            rows.push(row);
          }
        } finally {
          // Releases the locks that would block the next write. After a failed step it rejects with the
          // error that was thrown already.
          sqlite.reset(statement).catch(() => undefined);
        }
        return { changes: sqlite.changes(database), getAllAsync: async () => rows };
      }
      return {
        executeAsync,
        finalizeAsync: async () => void (await sqlite.finalize(statement)),
      };
    },
  };
}
