import type { SqlRow, SqlValue } from '@/platform/database/types';
import { ownerMetaKeys } from './keys';
import { OWNED_ROWS } from './owned-rows';
import { decodeRow, encodeRow, sqlValue } from './row-codec';
import type { TableName } from './rows';
import { TABLES, tableSpec } from './schema';
import type { Filter, QueryOptions, Store, WritableRow } from './types';
import { withWorkoutOwnerLock } from './write-chains';

export type KeyValueBackend = {
  read(key: string): string | null;
  write(key: string, text: string): void;
  remove(key: string): void;
};

const storageKey = (table: TableName) => `ovra.v1.${table}`;

function matches(row: SqlRow, where: object): boolean {
  return Object.entries(where).every(([column, value]) => {
    const stored = row[column] ?? null;
    return stored !== null && [value].flat().map(sqlValue).includes(stored);
  });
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
  private readonly tables = new Map<TableName, Map<string, SqlRow>>();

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

  private table(name: TableName): Map<string, SqlRow> {
    const table = this.tables.get(name) ?? new Map<string, SqlRow>();
    this.tables.set(name, table);
    return table;
  }

  /** Changes a table and keeps it; what cannot be kept is not changed either. */
  private change(name: TableName, edit: (rows: Map<string, SqlRow>) => void) {
    const rows = this.table(name);
    if (!this.kv) return edit(rows);
    const changed = new Map(rows);
    edit(changed);
    this.kv.write(storageKey(name), JSON.stringify([...changed.values()]));
    this.tables.set(name, changed);
  }

  async all<T extends TableName>(table: T, options: QueryOptions<T> = {}) {
    const spec = tableSpec(table);
    const { where = {}, between, orderBy, limit } = options;
    const found = [...this.table(table).values()].filter(
      (row) =>
        matches(row, where) &&
        (!between || isWithin(row[between.column], between.from, between.to)),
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

  upsert<T extends TableName>(table: T, row: WritableRow<T>) {
    return this.upsertMany(table, [row]);
  }

  async upsertMany<T extends TableName>(table: T, rows: readonly WritableRow<T>[]) {
    if (rows.length === 0) return;
    const spec = tableSpec(table);
    const encoded = rows.map((row) => encodeRow(spec, row));
    this.change(table, (stored) => {
      for (const row of encoded) stored.set(String(row[spec.primaryKey]), row);
    });
  }

  async remove(table: TableName, key: string) {
    this.change(table, (stored) => stored.delete(key));
  }

  async removeWhere<T extends TableName>(table: T, filter: Filter<T>) {
    if (Object.keys(filter).length === 0) return 0;
    return this.removeRows(table, (row) => matches(row, filter));
  }

  private removeRows(table: TableName, goes: (row: SqlRow) => boolean): number {
    const removed = [...this.table(table)].filter(([, row]) => goes(row));
    if (removed.length > 0) {
      this.change(table, (stored) => {
        for (const [key] of removed) stored.delete(key);
      });
    }
    return removed.length;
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
