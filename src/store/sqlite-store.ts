import {
  type Database,
  type DatabaseFacility,
  RECORD_FILE,
  type Statement,
} from '@/platform/database/types';
import { logFailure } from '@/platform/log-failure';
import { deleteOwnerInTurn, type WriteChains } from './owner-lock';
import { prepareDatabase } from './prepare-database';
import { decodeRow } from './row-codec';
import type { TableName } from './schema';
import { TABLES, tableSpec } from './schema';
import {
  deletion,
  insertions,
  ownedSelections,
  quotedColumn,
  selection,
  statementsOf,
} from './statements';
import type {
  Change,
  ColumnOf,
  Filter,
  QueryOptions,
  Store,
  StoreWrites,
  WritableRow,
} from './types';

/** The store of the application, see `Store`. */
export class SqliteStore implements Store, StoreWrites {
  readonly backend = 'sqlite';
  readonly keepsRecords = true;
  readonly chains: WriteChains = new Map();
  private opened: Database | null = null;

  constructor(private readonly facility: DatabaseFacility) {}

  private get db(): Database {
    if (!this.opened) throw new Error('מסד הנתונים לא אותחל');
    return this.opened;
  }

  async init() {
    const db = await this.facility.open(RECORD_FILE);
    await prepareDatabase(db);
    this.opened = db;
  }

  async all<T extends TableName>(
    table: T,
    options: QueryOptions<T> & { columns?: readonly ColumnOf<T>[] } = {},
  ) {
    const spec = tableSpec(table);
    const { text, params } = selection(spec, options);
    const { orderBy, limit, columns } = options;
    const wanted = columns?.map((column) => quotedColumn(spec, column)).join(', ') ?? '*';
    const order = orderBy
      ? ` ORDER BY ${quotedColumn(spec, orderBy.column)} ${orderBy.direction === 'desc' ? 'DESC' : 'ASC'}`
      : '';
    const cut = limit ? ` LIMIT ${Math.floor(limit)}` : '';
    const rows = await this.db.all(`SELECT ${wanted} ${text}${order}${cut}`, params);
    return rows.map((row) => decodeRow<T>(spec, row, columns));
  }

  async get<T extends TableName>(table: T, key: string) {
    const spec = tableSpec(table);
    const row = await this.db.first(`SELECT * FROM "${spec.name}" WHERE "${spec.primaryKey}" = ?`, [
      key,
    ]);
    return row && decodeRow<T>(spec, row);
  }

  async count<T extends TableName>(table: T, where: Filter<T>) {
    const { text, params } = selection(tableSpec(table), { where });
    return Number((await this.db.first(`SELECT COUNT(*) AS n ${text}`, params))?.n);
  }

  upsert<T extends TableName>(table: T, row: WritableRow<T>) {
    return this.upsertMany(table, [row]);
  }

  async upsertMany<T extends TableName>(table: T, rows: readonly WritableRow<T>[]) {
    await this.runTogether(insertions(table, rows));
  }

  async change(changes: readonly Change[]) {
    await this.runTogether(changes.flatMap(statementsOf));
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

  clearAll() {
    return this.runTogether(
      TABLES.map(({ name }) => ({ text: `DELETE FROM "${name}"`, params: [] })),
    );
  }

  purgeOwner(ownerId: string) {
    return deleteOwnerInTurn(this, ownerId, async () => {
      const owned = ownedSelections(ownerId);
      const counts = owned.map(({ text }) => `(SELECT COUNT(*) ${text})`).join(' + ');
      const total = await this.db.first(
        `SELECT ${counts} AS n`,
        owned.flatMap(({ params }) => params),
      );
      await this.change([{ allOf: ownerId }]);
      await this.overwriteDeleted();
      return Number(total?.n);
    });
  }

  /** Rewrites the file, in which deleted rows stay readable otherwise. */
  private async overwriteDeleted() {
    try {
      await this.db.execute('VACUUM');
      await this.db.all('PRAGMA wal_checkpoint(TRUNCATE)', []);
    } catch (error) {
      // Needs free disk space. The rows themselves are deleted in any case.
      logFailure('overwriting deleted rows in the database file')(error);
    }
  }
}
