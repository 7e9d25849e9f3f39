import type { WriteChains } from './owner-lock';
import type { TableName, TableRows } from './schema';

type Row<T extends TableName> = TableRows[T];

/** A boolean is accepted where a flag is stored; it is written as 1 or 0. */
type Filterable<Value> = Value extends 0 | 1 ? Value | boolean : Value;

type OneOrMany<Value> = Value | readonly Value[];

/** A list finds the rows that hold any of its values. */
export type Filter<T extends TableName> = {
  [Column in keyof Row<T>]?: OneOrMany<Filterable<NonNullable<Row<T>[Column]>>>;
};

export type QueryOptions<T extends TableName> = {
  where?: Filter<T>;
  /** Both ends included; a null column is never within. */
  between?: { column: keyof Row<T> & string; from: string | number; to: string | number };
  orderBy?: { column: keyof Row<T> & string; direction?: 'asc' | 'desc' };
  limit?: number;
};

export type ColumnOf<T extends TableName> = keyof Row<T> & string;

type NullableColumn<R> = { [Column in keyof R]: null extends R[Column] ? Column : never }[keyof R];

/** What a writer hands over: only columns that may be null can be left out. */
export type WritableRow<T extends TableName> = {
  [Column in Exclude<keyof Row<T>, NullableColumn<Row<T>>>]: Filterable<Row<T>[Column]>;
} & { [Column in NullableColumn<Row<T>>]?: Filterable<Row<T>[Column]> };

/** Rows that go into a table, or out of it, or all that one owner has. */
export type Change =
  | {
      [T in TableName]:
        | { into: T; rows: readonly WritableRow<T>[] }
        | { from: T; where: Filter<T> };
    }[TableName]
  | { allOf: string };

/**
 * The one road to the local record. Rows handed out are fresh: changing one stores nothing. Writing
 * needs the owner's turn: `withWorkoutOwnerLock` hands a `LockedStore` to whoever has it.
 */
export type Store = {
  readonly backend: 'sqlite' | 'memory';
  /** False when everything is lost with the process. */
  readonly keepsRecords: boolean;
  readonly chains: WriteChains;
  /** Owners who were deleted through this handle: nothing more is written for them through it. */
  readonly deletedOwners?: Set<string>;
  init(): Promise<void>;
  /** Whoever names `columns` does not wait for the others, such as every minute of a night. */
  all<T extends TableName, Column extends ColumnOf<T> = ColumnOf<T>>(
    table: T,
    options?: QueryOptions<T> & { columns?: readonly Column[] },
  ): Promise<Pick<Row<T>, Column>[]>;
  get<T extends TableName>(table: T, key: string): Promise<Row<T> | null>;
  count<T extends TableName>(table: T, where: Filter<T>): Promise<number>;
  /** Removes everything stored for one owner; returns how many rows and keys went. */
  purgeOwner(ownerId: string): Promise<number>;
};

export type StoreWrites = {
  upsert<T extends TableName>(table: T, row: WritableRow<T>): Promise<void>;
  /** All rows or none. */
  upsertMany<T extends TableName>(table: T, rows: readonly WritableRow<T>[]): Promise<void>;
  /** All changes or none, in their order. An empty filter removes nothing. */
  change(changes: readonly Change[]): Promise<void>;
  remove(table: TableName, key: string): Promise<void>;
  /** Returns how many rows went; an empty filter removes nothing. */
  removeWhere<T extends TableName>(table: T, filter: Filter<T>): Promise<number>;
  /** Empties every table, whoever owns what is in it. */
  clearAll(): Promise<void>;
};

/** The store in the hands of a task that has the owner's turn. */
export type LockedStore = Store & StoreWrites & { readonly lockedFor: string };
