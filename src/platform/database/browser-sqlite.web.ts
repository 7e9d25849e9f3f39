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

/** Under this name people's browsers keep their records. */
const FILES = 'expo-sqlite';

/**
 * A full disk makes these throw. Thrown across the program, that would end its work in the middle:
 * the transaction would stay open for good, and with it go whatever is written later.
 */
function answerWhenFull(files: PrivateFiles) {
  for (const call of ['jWrite', 'jTruncate', 'jSync'] as const) {
    const work = files[call].bind(files);
    files[call] = (...given) => {
      try {
        return work(...given);
      } catch {
        return SQLITE_FULL;
      }
    };
  }
  return files;
}

async function start() {
  const program = { locateFile: () => address };
  async function takeFiles() {
    // A browser without private files says so here, and there is nothing to wait for.
    await navigator.storage.getDirectory();
    // They use the program only once it has loaded.
    return retry(() => AccessHandlePoolVFS.create(FILES, program));
  }
  const taking = takeFiles();
  const loading = load(program);
  // Kept, they would be refused to the next try.
  loading.catch(async () => (await taking).close()).catch(() => undefined);
  const [files] = await Promise.all([taking, loading]);
  const sqlite = Factory(program);
  sqlite.vfs_register(answerWhenFull(files), true);
  return sqlite;
}

type Sqlite = Awaited<ReturnType<typeof start>>;
let started: Promise<Sqlite> | undefined;

/** Loads the program and takes the files; after a failure, once more. */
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
  // Browsers have no memory to share between connections, which the quick write-ahead log wants
  // unless it is promised to be alone. Without it a write takes four times as long. The page asks for
  // it as well, once its scripts have arrived: by then it is there.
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
            // Only now: a column may have been added since the statement was prepared.
            if (rows.length === 0) columns = sqlite.column_names(statement);
            const values = sqlite.row(statement);
            const row: SqlRow = {};
            for (const [index, column] of columns.entries()) row[column] = values[index] ?? null;
            rows.push(row);
          }
        } finally {
          // Also lets go of what the next write would otherwise wait for. After a failed step it fails
          // as well, with the same error.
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
