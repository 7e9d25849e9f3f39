/*
 * Keeps the tables in maps and, if given a key-value backend, saves each table there as one JSON
 * text. `init` loads the saved tables; afterwards reads are answered from the maps alone. Writes
 * become edits from `memory-edits` and pass through `edit`, which saves the changed tables before
 * it puts them in place. Rows are stored encoded and decoded on the way out.
 */
import type { SqlRow, SqlValue } from '@/platform/database/types';
import {
  type Edit,
  editsOf,
  matching,
  type Rows,
  removalEdit,
  rowsToRemove,
  upsertEdit,
} from './memory-edits';
import { deleteOwnerInTurn, type WriteChains } from './owner-lock';
import { decodeRow } from './row-codec';
import type { TableName } from './schema';
import { TABLES, tableSpec } from './schema';
import type {
  Change,
  ColumnOf,
  Filter,
  QueryOptions,
  Store,
  StoreWrites,
  WritableRow,
} from './types';

export type KeyValueBackend = {
  read(key: string): string | null;
  write(key: string, text: string): void;
  remove(key: string): void;
};

const storageKey = (table: TableName) => `ovra.v1.${table}`;

function isWithin(value: SqlValue | undefined, from: SqlValue, to: SqlValue): boolean {
  // Both bounds are included. A null value or bound puts the row outside the range.
  return value != null && from !== null && to !== null && value >= from && value <= to;
}

/** Ascending with nulls last; the other direction is the exact reverse. */
function sortRows(rows: SqlRow[], column: string, direction?: 'asc' | 'desc'): SqlRow[] {
  // Sorts a copy. Values 2, null, 1 become 1, 2, null, and in descending order null, 2, 1. Since
  // the result is reversed as a whole, rows with equal values change their order too.
  const sorted = [...rows].sort((a, b) => {
    const left = a[column] ?? null;
    const right = b[column] ?? null;
    if (left === right) return 0;
    if (left === null) return 1;
    return right === null || left < right ? -1 : 1;
  });
  return direction === 'desc' ? sorted.reverse() : sorted;
}

/**
 * Fallback when the database cannot be opened. Without a backend, data is lost with the process.
 */
export class MemoryStore implements Store, StoreWrites {
  readonly backend = 'memory';
  readonly keepsRecords: boolean;
  readonly chains: WriteChains = new Map();
  private readonly tables = new Map<TableName, Rows>();

  constructor(private readonly kv?: KeyValueBackend) {
    this.keepsRecords = kv !== undefined;
  }

  async init() {
    for (const { name, primaryKey } of TABLES) {
      // Builds each map anew, so whatever was in memory for the table is replaced by what the
      // backend holds.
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
      // A failing read or invalid JSON gives an empty table, so one unreadable table does not keep
      // the others from loading. The saved text stays until the table is next written.
      return [];
    }
  }

  private table(name: TableName): Rows {
    const table = this.tables.get(name) ?? new Map<string, SqlRow>();
    // The new map is registered, so that an edit made in place before `init` is not lost.
    this.tables.set(name, table);
    return table;
  }

  /** Applies all edits or none: tables change only once they are persisted. */
  private edit(edits: readonly Edit[]) {
    const edited = new Map<TableName, Rows>();
    // Shows an edit the tables as the earlier edits of the same call left them. Removing an
    // owner's child rows relies on this to find their parents.
    const present = (table: TableName) => edited.get(table) ?? this.table(table);
    for (const { table, apply } of edits) {
      // With a backend, edits work on a copy, so the old rows are still there if saving fails. A
      // shallow copy is enough because rows are replaced, not modified. Several edits of one table
      // share the copy. Without a backend nothing is saved, so the live map is edited directly.
      const rows = edited.get(table) ?? (this.kv ? new Map(this.table(table)) : this.table(table));
      apply(rows, present);
      edited.set(table, rows);
    }
    try {
      for (const [table, rows] of edited) this.keep(table, rows);
    } catch (error) {
      // Some tables may have been saved before the failure, so the old rows of all edited tables
      // are written back. The maps still hold them, as they are replaced only after this block.
      for (const table of edited.keys()) this.keep(table, this.table(table));
      throw error;
    }
    for (const [table, rows] of edited) this.tables.set(table, rows);
  }

  private keep(table: TableName, rows: Rows) {
    // An absent key loads as an empty table, so an empty one needs no entry.
    if (rows.size === 0) this.kv?.remove(storageKey(table));
    else this.kv?.write(storageKey(table), JSON.stringify([...rows.values()]));
  }

  async all<T extends TableName>(
    table: T,
    options: QueryOptions<T> & { columns?: readonly ColumnOf<T>[] } = {},
  ) {
    const spec = tableSpec(table);
    const { where = {}, between, orderBy, limit, columns } = options;
    const matches = matching(where);
    const found = [...this.table(table).values()].filter(
      (row) =>
        matches(row) && (!between || isWithin(row[between.column], between.from, between.to)),
    );
    const sorted = orderBy ? sortRows(found, orderBy.column, orderBy.direction) : found;
    // Cut after sorting, so the limit keeps the first rows in the requested order. A fraction is
    // rounded down: 2.9 gives two rows.
    const cut = limit ? sorted.slice(0, Math.floor(limit)) : sorted;
    return cut.map((row) => decodeRow<T>(spec, row, columns));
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
    this.edit([upsertEdit(table, rows)]);
  }

  async change(changes: readonly Change[]) {
    this.edit(changes.flatMap(editsOf));
  }

  async remove(table: TableName, key: string) {
    this.edit([{ table, apply: (rows) => rows.delete(key) }]);
  }

  async removeWhere<T extends TableName>(table: T, filter: Filter<T>) {
    // Nothing is awaited between the two sizes, so no other write can distort the count. An empty
    // filter removes nothing and gives 0.
    const before = this.table(table).size;
    this.edit([removalEdit(table, rowsToRemove(filter))]);
    return before - this.table(table).size;
  }

  async clearAll() {
    // Uses its own test, because `rowsToRemove` would match nothing without a filter.
    this.edit(TABLES.map(({ name }) => removalEdit(name, () => true)));
  }

  purgeOwner(ownerId: string) {
    const size = () => [...this.tables.values()].reduce((total, rows) => total + rows.size, 0);
    return deleteOwnerInTurn(this, ownerId, async () => {
      // Measured inside the callback, right before the removal. The result counts rows of all
      // tables, including items, steps and the owner's `app_meta` entries.
      const before = size();
      await this.change([{ allOf: ownerId }]);
      return before - size();
    });
  }
}
