import type { Database } from '@/platform/database/types';
import { SCHEMA_VERSION_KEY } from './keys';
import { buildDdl, SCHEMA_VERSION } from './schema';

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

const versionRow = () =>
  `INSERT OR REPLACE INTO "app_meta" ("key", "value", "updatedAt")
  VALUES ('${SCHEMA_VERSION_KEY}', '${SCHEMA_VERSION}', '${new Date().toISOString()}');`;

/** Creates the schema, or upgrades that of any earlier version. */
export async function prepareDatabase(db: Database): Promise<void> {
  // Sent together: during startup, each awaited reply is delayed by other work.
  const [, missing] = await Promise.all([
    db.execute('PRAGMA journal_mode = WAL; PRAGMA foreign_keys = ON;'),
    missingDdl(db),
  ]);
  // On a full disk a write fails: the record opens if nothing is missing.
  if (missing.length === 0) return;
  try {
    // One transaction: some seventy separate commits would delay the first start.
    await db.execute(['BEGIN IMMEDIATE;', ...missing, versionRow(), 'COMMIT;'].join('\n'));
  } catch (error) {
    await db.execute('ROLLBACK;').catch(() => undefined);
    // A background task may have created everything in the meantime. An index only saves time.
    if ((await missingDdl(db)).some((line) => !line.startsWith('CREATE INDEX'))) throw error;
  }
}
