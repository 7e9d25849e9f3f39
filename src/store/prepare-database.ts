import type { Database } from '@/platform/database/types';
import { buildDdl, SCHEMA_VERSION } from './schema';
import { insertions } from './statements';

/** Columns that databases made by the first versions lack. */
const LATER_NIGHT_COLUMNS = ['acousticRhythmWindows', 'audioAnalysis'];

/** In one transaction: seventy commits of their own would hold up the very first start. */
async function createTables(db: Database) {
  try {
    await db.execute(['BEGIN;', ...buildDdl(), 'COMMIT;'].join('\n'));
  } catch (error) {
    await db.execute('ROLLBACK;').catch(() => undefined);
    throw error;
  }
}

async function addLaterNightColumns(db: Database) {
  const existing = async () => {
    const columns = await db.all('PRAGMA table_info("sleep_night")', []);
    return new Set(columns.map(({ name }) => name));
  };
  const known = await existing();
  for (const column of LATER_NIGHT_COLUMNS) {
    if (known.has(column)) continue;
    try {
      await db.execute(`ALTER TABLE "sleep_night" ADD COLUMN "${column}" TEXT`);
    } catch (error) {
      // A background task may have opened the same file and added it meanwhile.
      if (!(await existing()).has(column)) throw error;
    }
  }
}

/** Brings a new database, or one of any earlier version, to the present schema. */
export async function prepareDatabase(db: Database): Promise<void> {
  await db.execute('PRAGMA journal_mode = WAL; PRAGMA foreign_keys = ON;');
  await createTables(db);
  await addLaterNightColumns(db);
  await noteVersion(db);
}

/** Only when it is news: each write to the disk keeps the person waiting at every start. */
async function noteVersion(db: Database) {
  const value = String(SCHEMA_VERSION);
  const noted = await db.first('SELECT "value" FROM "app_meta" WHERE "key" = ?', ['schemaVersion']);
  if (noted?.value === value) return;
  const version = { key: 'schemaVersion', value, updatedAt: new Date().toISOString() };
  for (const { text, params } of insertions('app_meta', [version])) await db.run(text, params);
}
