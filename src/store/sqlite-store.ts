import type {
  Database,
  DatabaseFacility,
  SqlRow,
  SqlValue,
  Statement,
} from '@/platform/database/types';
import { ownerMetaKeys } from './keys';
import { OWNED_ROWS } from './owned-rows';
import { decodeRow, encodeRow, sqlValue } from './row-codec';
import type { TableName } from './rows';
import { buildDdl, SCHEMA_VERSION, TABLES, type TableSpec, tableSpec } from './schema';
import type { Change, Filter, QueryOptions, Store, WritableRow } from './types';
import { withWorkoutOwnerLock } from './write-chains';

const DATABASE_FILE = 'ovra.db';

/** As many parameters as SQLite takes in one statement. */
const MAX_PARAMETERS = 32_766;

/** Columns that databases made by the first versions lack. */
const LATER_NIGHT_COLUMNS = ['acousticRhythmWindows', 'audioAnalysis'];

/** In double quotes SQLite takes an unknown column for a text, and the condition for false. */
function quotedColumn(spec: TableSpec, column: string): string {
  if (!(column in spec.columns)) throw new RangeError(`עמודה לא מוגדרת: ${spec.name}.${column}`);
  return `"${column}"`;
}

function selection<T extends TableName>(
  spec: TableSpec,
  { where = {}, between }: Pick<QueryOptions<T>, 'where' | 'between'>,
): Statement {
  const conditions: string[] = [];
  const params: SqlValue[] = [];
  for (const [column, value] of Object.entries(where)) {
    const values = [value].flat().map(sqlValue);
    conditions.push(`${quotedColumn(spec, column)} IN (${values.map(() => '?').join(', ')})`);
    params.push(...values);
  }
  if (between) {
    conditions.push(`${quotedColumn(spec, between.column)} BETWEEN ? AND ?`);
    params.push(between.from, between.to);
  }
  const condition = conditions.length > 0 ? ` WHERE ${conditions.join(' AND ')}` : '';
  return { text: `FROM "${spec.name}"${condition}`, params };
}

function deletion<T extends TableName>(table: T, where: Filter<T>): Statement[] {
  if (Object.keys(where).length === 0) return [];
  const { text, params } = selection(tableSpec(table), { where });
  return [{ text: `DELETE ${text}`, params }];
}

function insertions<T extends TableName>(table: T, rows: readonly WritableRow<T>[]): Statement[] {
  const spec = tableSpec(table);
  const encoded = rows.map((row) => encodeRow(spec, row));
  const rowsAtOnce = Math.floor(MAX_PARAMETERS / Object.keys(spec.columns).length);
  const statements: Statement[] = [];
  for (let start = 0; start < encoded.length; start += rowsAtOnce) {
    statements.push(insertion(spec, encoded.slice(start, start + rowsAtOnce)));
  }
  return statements;
}

function insertion(spec: TableSpec, rows: readonly SqlRow[]): Statement {
  const columns = Object.keys(spec.columns);
  const places = `(${columns.map(() => '?').join(', ')})`;
  return {
    text: `INSERT OR REPLACE INTO "${spec.name}" (${columns.map((name) => `"${name}"`).join(', ')}) VALUES ${rows.map(() => places).join(', ')}`,
    params: rows.flatMap((row) => Object.values(row)),
  };
}

function ownedSelections(ownerId: string): Statement[] {
  const keys = ownerMetaKeys(ownerId);
  return [
    ...OWNED_ROWS.map(({ table, column, parent }) => ({
      text: parent
        ? `FROM "${table}" WHERE "${column}" IN (SELECT "id" FROM "${parent}" WHERE "ownerId" = ?)`
        : `FROM "${table}" WHERE "${column}" = ?`,
      params: [ownerId],
    })),
    { text: `FROM "app_meta" WHERE "key" IN (${keys.map(() => '?').join(', ')})`, params: keys },
  ];
}

export class SqliteStore implements Store {
  readonly backend = 'sqlite';
  readonly keepsRecords = true;
  private opened: Database | null = null;

  constructor(private readonly facility: DatabaseFacility) {}

  private get db(): Database {
    if (!this.opened) throw new Error('מסד הנתונים לא אותחל');
    return this.opened;
  }

  async init() {
    const db = await this.facility.open(DATABASE_FILE);
    await db.execute('PRAGMA journal_mode = WAL; PRAGMA foreign_keys = ON;');
    await db.execute(buildDdl().join('\n'));
    await addLaterNightColumns(db);
    const version: WritableRow<'app_meta'> = {
      key: 'schemaVersion',
      value: String(SCHEMA_VERSION),
      updatedAt: new Date().toISOString(),
    };
    const meta = tableSpec('app_meta');
    const { text, params } = insertion(meta, [encodeRow(meta, version)]);
    await db.run(text, params);
    this.opened = db;
  }

  async all<T extends TableName>(table: T, options: QueryOptions<T> = {}) {
    const spec = tableSpec(table);
    const { text, params } = selection(spec, options);
    const { orderBy, limit } = options;
    const order = orderBy
      ? ` ORDER BY ${quotedColumn(spec, orderBy.column)} ${orderBy.direction === 'desc' ? 'DESC' : 'ASC'}`
      : '';
    const cut = limit ? ` LIMIT ${Math.floor(limit)}` : '';
    const rows = await this.db.all(`SELECT * ${text}${order}${cut}`, params);
    return rows.map((row) => decodeRow<T>(spec, row));
  }

  async get<T extends TableName>(table: T, key: string) {
    const spec = tableSpec(table);
    const row = await this.db.first(`SELECT * FROM "${spec.name}" WHERE "${spec.primaryKey}" = ?`, [
      key,
    ]);
    return row && decodeRow<T>(spec, row);
  }

  upsert<T extends TableName>(table: T, row: WritableRow<T>) {
    return this.upsertMany(table, [row]);
  }

  upsertMany<T extends TableName>(table: T, rows: readonly WritableRow<T>[]) {
    return this.runTogether(insertions(table, rows));
  }

  change(changes: readonly Change[]) {
    return this.runTogether(
      changes.flatMap((change) =>
        'into' in change
          ? insertions(change.into, change.rows)
          : deletion(change.from, change.where),
      ),
    );
  }

  /** A single statement needs no transaction around it. */
  private async runTogether(statements: readonly Statement[]) {
    const [first, ...others] = statements;
    if (!first) return;
    if (others.length > 0) await this.db.batch(statements);
    else await this.db.run(first.text, first.params);
  }

  async remove(table: TableName, key: string) {
    const spec = tableSpec(table);
    await this.db.run(`DELETE FROM "${spec.name}" WHERE "${spec.primaryKey}" = ?`, [key]);
  }

  async removeWhere<T extends TableName>(table: T, filter: Filter<T>) {
    const [statement] = deletion(table, filter);
    return statement ? this.db.run(statement.text, statement.params) : 0;
  }

  async clearAll() {
    await this.db.batch(TABLES.map(({ name }) => ({ text: `DELETE FROM "${name}"`, params: [] })));
  }

  purgeOwner(ownerId: string) {
    return withWorkoutOwnerLock(this, ownerId, async () => {
      const owned = ownedSelections(ownerId);
      const counts = owned.map(({ text }) => `(SELECT COUNT(*) ${text})`).join(' + ');
      const total = await this.db.first(
        `SELECT ${counts} AS n`,
        owned.flatMap(({ params }) => params),
      );
      await this.db.batch(owned.map(({ text, params }) => ({ text: `DELETE ${text}`, params })));
      return Number(total?.n);
    });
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
