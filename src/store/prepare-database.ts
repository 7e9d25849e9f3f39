import type { Database } from '@/platform/database/types';
import { SCHEMA_VERSION_KEY } from './keys';
import { buildDdl, SCHEMA_VERSION } from './schema';
import { insertions } from './statements';

/** Existing tables with their columns, and indexes. One query, since it runs at every start. */
const EXISTING = `SELECT "name", CASE "type" WHEN 'table' THEN
  (SELECT group_concat("name") FROM pragma_table_info(m."name")) END AS "columns"
  FROM "sqlite_master" m`;

async function missingDdl(db: Database): Promise<string[]> {
  const existing = await db.all(EXISTING, []);
  return buildDdl(
    new Map(existing.map(({ name, columns }) => [String(name), String(columns ?? '').split(',')])),
  );
}

/** Runs in one transaction: some seventy separate commits would delay the first start. */
async function applyDdl(db: Database, missing: readonly string[]) {
  if (missing.length === 0) return;
  try {
    await db.execute(['BEGIN IMMEDIATE;', ...missing, 'COMMIT;'].join('\n'));
  } catch (error) {
    await db.execute('ROLLBACK;').catch(() => undefined);
    // A background task may have created everything in the meantime.
    if ((await missingDdl(db)).length > 0) throw error;
  }
}

const VERSION = String(SCHEMA_VERSION);

async function hasCurrentVersion(db: Database): Promise<boolean> {
  const text = 'SELECT "value" FROM "app_meta" WHERE "key" = ?';
  // The table is missing in a new database.
  const stored = await db.first(text, [SCHEMA_VERSION_KEY]).catch(() => null);
  return stored?.value === VERSION;
}

/** Creates the schema, or upgrades that of any earlier version. */
export async function prepareDatabase(db: Database): Promise<void> {
  // Sent together: during startup, each awaited reply is delayed by other work.
  const [, missing, isCurrent] = await Promise.all([
    db.execute('PRAGMA journal_mode = WAL; PRAGMA foreign_keys = ON;'),
    missingDdl(db),
    hasCurrentVersion(db),
  ]);
  await applyDdl(db, missing);
  // Written only when it changed: on a full disk a write fails, and the record would not open.
  if (isCurrent) return;
  const version = {
    key: SCHEMA_VERSION_KEY,
    value: VERSION,
    updatedAt: new Date().toISOString(),
  };
  for (const { text, params } of insertions('app_meta', [version])) await db.run(text, params);
}
