import type { SqlRow, SqlValue } from '@/platform/database/types';
import { ownerMetaKeys } from './keys';
import { OWNED_ROWS } from './owned-rows';
import { decodeRow, encodeRow, sqlValue } from './row-codec';
import type { TableName } from './rows';
import { TABLES, tableSpec } from './schema';
import type { Change, Filter, QueryOptions, Store, WritableRow } from './types';
import { withWorkoutOwnerLock } from './write-chains';

export type KeyValueBackend = {
  read(key: string): string | null;
  write(key: string, text: string): void;
  remove(key: string): void;
};

const storageKey = (table: TableName) => `ovra.v1.${table}`;

type Rows = Map<string, SqlRow>;
type Test = (row: SqlRow) => boolean;
type Edit = { table: TableName; apply: (rows: Rows) => void };

function matching(where: object): Test {
  const wanted = Object.entries(where).map(
    ([column, value]) => [column, new Set([value].flat().map(sqlValue))] as const,
  );
  return (row) =>
    wanted.every(([column, values]) => {
      const value = row[column] ?? null;
      return value !== null && values.has(value);
    });
}

function putting<T extends TableName>(table: T, rows: readonly WritableRow<T>[]): Edit {
  const spec = tableSpec(table);
  const encoded = rows.map((row) => encodeRow(spec, row));
  return {
    table,
    apply: (stored) => {
      for (const row of encoded) stored.set(String(row[spec.primaryKey]), row);
    },
  };
}

function taking(table: TableName, goes: Test): Edit {
  return {
    table,
    apply: (stored) => {
      for (const [key, row] of stored) if (goes(row)) stored.delete(key);
    },
  };
}

/** An empty filter names no rows to remove. */
function removal(where: object): Test {
  return Object.keys(where).length > 0 ? matching(where) : () => false;
}

function isWithin(value: SqlValue | undefined, from: SqlValue, to: SqlValue): boolean {
  return value != null && from !== null && to !== null && value >= from && value <= to;
}

/** Ascending with nulls last; the other direction is the exact reverse. */
function sortRows(rows: SqlRow[], column: string, direction?: 'asc' | 'desc'): SqlRow[] {
  const sorted = [...rows].sort((a, b) => {
    const left = a[column] ?? null;
    const right = b[column] ?? null;
    if (left === right) return 0;
    if (left === null) return 1;
    return right === null || left < right ? -1 : 1;
  });
  return direction === 'desc' ? sorted.reverse() : sorted;
}

/** Serves when the database cannot be opened. Without a backend all is lost with the process. */
export class MemoryStore implements Store {
  readonly backend = 'memory';
  readonly keepsRecords: boolean;
  private readonly tables = new Map<TableName, Rows>();

  constructor(private readonly kv?: KeyValueBackend) {
    this.keepsRecords = kv !== undefined;
  }

  async init() {
    for (const { name, primaryKey } of TABLES) {
      this.tables.set(
        name,
        new Map(this.stored(name).map((row) => [String(row[primaryKey]), row])),
      );
    }
  }

  private stored(table: TableName): SqlRow[] {
    try {
      return JSON.parse(this.kv?.read(storageKey(table)) ?? '[]');
    } catch {
      return [];
    }
  }

  private table(name: TableName): Rows {
    const table = this.tables.get(name) ?? new Map<string, SqlRow>();
    this.tables.set(name, table);
    return table;
  }

  /** What cannot be kept is not changed either. */
  private edit(edits: readonly Edit[]) {
    const edited = new Map<TableName, Rows>();
    for (const { table, apply } of edits) {
      const rows = edited.get(table) ?? (this.kv ? new Map(this.table(table)) : this.table(table));
      apply(rows);
      edited.set(table, rows);
    }
    try {
      for (const [table, rows] of edited) this.keep(table, rows);
    } catch (error) {
      for (const table of edited.keys()) this.keep(table, this.table(table));
      throw error;
    }
    for (const [table, rows] of edited) this.tables.set(table, rows);
  }

  private keep(table: TableName, rows: Rows) {
    this.kv?.write(storageKey(table), JSON.stringify([...rows.values()]));
  }

  async all<T extends TableName>(table: T, options: QueryOptions<T> = {}) {
    const spec = tableSpec(table);
    const { where = {}, between, orderBy, limit } = options;
    const matches = matching(where);
    const found = [...this.table(table).values()].filter(
      (row) =>
        matches(row) && (!between || isWithin(row[between.column], between.from, between.to)),
    );
    const sorted = orderBy ? sortRows(found, orderBy.column, orderBy.direction) : found;
    const cut = limit ? sorted.slice(0, Math.floor(limit)) : sorted;
    return cut.map((row) => decodeRow<T>(spec, row));
  }

  async get<T extends TableName>(table: T, key: string) {
    const spec = tableSpec(table);
    const row = this.table(table).get(key);
    return row ? decodeRow<T>(spec, row) : null;
  }

  async count<T extends TableName>(table: T, where: Filter<T>) {
    return (await this.all(table, { where })).length;
  }

  upsert<T extends TableName>(table: T, row: WritableRow<T>) {
    return this.upsertMany(table, [row]);
  }

  async upsertMany<T extends TableName>(table: T, rows: readonly WritableRow<T>[]) {
    this.edit([putting(table, rows)]);
  }

  async change(changes: readonly Change[]) {
    this.edit(
      changes.map((change) =>
        'into' in change
          ? putting(change.into, change.rows)
          : taking(change.from, removal(change.where)),
      ),
    );
  }

  async remove(table: TableName, key: string) {
    this.edit([{ table, apply: (rows) => rows.delete(key) }]);
  }

  async removeWhere<T extends TableName>(table: T, filter: Filter<T>) {
    return this.removeRows(table, removal(filter));
  }

  private removeRows(table: TableName, goes: Test): number {
    const before = this.table(table).size;
    this.edit([taking(table, goes)]);
    return before - this.table(table).size;
  }

  async clearAll() {
    for (const { name } of TABLES) {
      this.tables.set(name, new Map());
      this.kv?.remove(storageKey(name));
    }
  }

  purgeOwner(ownerId: string) {
    return withWorkoutOwnerLock(this, ownerId, async () => {
      let removed = 0;
      for (const { table, column, parent } of OWNED_ROWS) {
        const parents = parent ? [...this.table(parent).values()] : [];
        const keys = parent
          ? parents.filter((row) => row.ownerId === ownerId).map((row) => row.id)
          : [ownerId];
        const owned = new Set(keys);
        removed += this.removeRows(table, (row) => owned.has(row[column]));
      }
      const metaKeys = new Set<SqlValue | undefined>(ownerMetaKeys(ownerId));
      return removed + this.removeRows('app_meta', (row) => metaKeys.has(row.key));
    });
  }
}
