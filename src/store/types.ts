import type { WriteChains } from './owner-lock';
import type { TableName, TableRows } from './schema';

type Row<T extends TableName> = TableRows[T];

/** A boolean is accepted where a flag is stored; it is written as 1 or 0. */
type Filterable<Value> = Value extends 0 | 1 ? Value | boolean : Value;

type OneOrMany<Value> = Value | readonly Value[];

/** Column values to match. A list matches any of its values. */
export type Filter<T extends TableName> = {
  [Column in keyof Row<T>]?: OneOrMany<Filterable<NonNullable<Row<T>[Column]>>>;
};

export type QueryOptions<T extends TableName> = {
  where?: Filter<T>;
  /** Both ends are included. Null values never match. */
  between?: { column: keyof Row<T> & string; from: string | number; to: string | number };
  orderBy?: { column: keyof Row<T> & string; direction?: 'asc' | 'desc' };
  limit?: number;
};

export type ColumnOf<T extends TableName> = keyof Row<T> & string;

type NullableColumn<R> = { [Column in keyof R]: null extends R[Column] ? Column : never }[keyof R];

/** A row to write. Nullable columns can be omitted. */
export type WritableRow<T extends TableName> = {
  [Column in Exclude<keyof Row<T>, NullableColumn<Row<T>>>]: Filterable<Row<T>[Column]>;
} & { [Column in NullableColumn<Row<T>>]?: Filterable<Row<T>[Column]> };

/** Rows to insert or replace, rows to remove, or the removal of all data of one owner. */
export type Change =
  | {
      [T in TableName]:
        | { into: T; rows: readonly WritableRow<T>[] }
        | { from: T; where: Filter<T> };
    }[TableName]
  | { allOf: string };

/**
 * Access to the local database. Returned rows are copies. Writing needs the owner's lock:
 * `withWorkoutOwnerLock` passes a `LockedStore` to its task.
 */
export type Store = {
  readonly backend: 'sqlite' | 'memory';
  /** False if all data is lost when the application closes. */
  readonly keepsRecords: boolean;
  readonly chains: WriteChains;
  /** Owners who were deleted through this handle, which refuses to write for them. */
  readonly deletedOwners?: Set<string>;
  init(): Promise<void>;
  /** Name `columns` to avoid reading large ones, such as the epochs of a night. */
  all<T extends TableName, Column extends ColumnOf<T> = ColumnOf<T>>(
    table: T,
    options?: QueryOptions<T> & { columns?: readonly Column[] },
  ): Promise<Pick<Row<T>, Column>[]>;
  get<T extends TableName>(table: T, key: string): Promise<Row<T> | null>;
  count<T extends TableName>(table: T, where: Filter<T>): Promise<number>;
  /** Removes everything stored for one owner. Returns the number of removed rows and keys. */
  purgeOwner(ownerId: string): Promise<number>;
};

export type StoreWrites = {
  upsert<T extends TableName>(table: T, row: WritableRow<T>): Promise<void>;
  /** All rows or none. */
  upsertMany<T extends TableName>(table: T, rows: readonly WritableRow<T>[]): Promise<void>;
  /** All changes or none, in their order. An empty filter removes nothing. */
  change(changes: readonly Change[]): Promise<void>;
  remove(table: TableName, key: string): Promise<void>;
  /** Returns the number of removed rows. An empty filter removes nothing. */
  removeWhere<T extends TableName>(table: T, filter: Filter<T>): Promise<number>;
  /** Empties every table, for all owners. */
  clearAll(): Promise<void>;
};

/** The store as passed to a task that holds the owner's lock. */
export type LockedStore = Store & StoreWrites & { readonly lockedFor: string };
