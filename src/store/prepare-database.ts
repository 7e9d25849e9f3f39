import type { Database } from '@/platform/database/types';
import { SCHEMA_VERSION_KEY } from './keys';
import { buildDdl, SCHEMA_VERSION } from './schema';
import { insertions } from './statements';

/** All tables and indexes in one look, since it is taken at every start. */
const MADE = `SELECT "name", CASE "type" WHEN 'table' THEN
  (SELECT group_concat("name") FROM pragma_table_info(m."name")) END AS "columns"
  FROM "sqlite_master" m`;

async function whatIsMissing(db: Database): Promise<string[]> {
  const made = await db.all(MADE, []);
  return buildDdl(
    new Map(made.map(({ name, columns }) => [String(name), String(columns ?? '').split(',')])),
  );
}

/** In one transaction: seventy commits of their own would hold up the very first start. */
async function make(db: Database, missing: readonly string[]) {
  if (missing.length === 0) return;
  try {
    await db.execute(['BEGIN IMMEDIATE;', ...missing, 'COMMIT;'].join('\n'));
  } catch (error) {
    await db.execute('ROLLBACK;').catch(() => undefined);
    // A background task may have opened the same file and made it all meanwhile.
    if ((await whatIsMissing(db)).length > 0) throw error;
  }
}

const VERSION = String(SCHEMA_VERSION);

async function hasVersionNoted(db: Database): Promise<boolean> {
  const text = 'SELECT "value" FROM "app_meta" WHERE "key" = ?';
  // A new database has no such table yet.
  const noted = await db.first(text, [SCHEMA_VERSION_KEY]).catch(() => null);
  return noted?.value === VERSION;
}

/** Brings a new database, or one of any earlier version, to the present schema. */
export async function prepareDatabase(db: Database): Promise<void> {
  // Asked in one go: while the application starts, each answer waits for its turn.
  const [, missing, isNoted] = await Promise.all([
    db.execute('PRAGMA journal_mode = WAL; PRAGMA foreign_keys = ON;'),
    whatIsMissing(db),
    hasVersionNoted(db),
  ]);
  await make(db, missing);
  // Only when it is news: each write to the disk keeps the person waiting at every start.
  if (isNoted) return;
  const version = {
    key: SCHEMA_VERSION_KEY,
    value: VERSION,
    updatedAt: new Date().toISOString(),
  };
  for (const { text, params } of insertions('app_meta', [version])) await db.run(text, params);
}
