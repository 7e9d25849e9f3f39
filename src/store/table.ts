/** Table definitions, from which both the SQL schema and the row types are derived. */

type ColumnType = 'TEXT' | 'INTEGER' | 'REAL';

export type TableIndex = { name: string; columns: readonly string[] };

export type TableSpec = {
  readonly name: string;
  readonly primaryKey: string;
  readonly columns: Readonly<Record<string, ColumnType>>;
  /** Columns stored as JSON text and parsed when read. */
  readonly json: readonly string[];
  readonly indexes: readonly TableIndex[];
  readonly unique: readonly TableIndex[];
};

/** Flags are written as 0 and 1 and read back as the numbers 0 and 1. */
type Flag = 0 | 1;

type Column<Value> = { type: ColumnType; isJson: boolean; holds?: Value };

function column<Value>(type: ColumnType, isJson = false) {
  const stored = { type, isJson };
  const value: Column<Value> = stored;
  const orNull: Column<Value | null> = stored;
  return { ...value, orNull };
}

export const text = column<string>('TEXT');
export const integer = column<number>('INTEGER');
export const real = column<number>('REAL');
export const flag = column<Flag>('INTEGER');
/** A text column with a fixed set of values. */
export const textOf = <Word extends string>() => column<Word>('TEXT');
export const json = <Value>() => column<Value>('TEXT', true);

type Table<Name extends string, Row> = TableSpec & {
  readonly name: Name;
  /** The row type. Never set at runtime. */
  readonly row?: Row;
  index(name: string, ...columns: (keyof Row & string)[]): Table<Name, Row>;
  uniqueIndex(name: string, ...columns: (keyof Row & string)[]): Table<Name, Row>;
};

/** The row type of a table: `type MealRow = RowOf<typeof meal>`. */
export type RowOf<AnyTable extends { readonly row?: unknown }> = NonNullable<AnyTable['row']>;

/** The first column is the primary key. The order of the columns is part of the stored format. */
export function table<Name extends string, Columns extends Record<string, Column<unknown>>>(
  name: Name,
  columns: Columns,
) {
  type Row = { [Key in keyof Columns]: Columns[Key] extends Column<infer Value> ? Value : never };
  const entries = Object.entries(columns);
  const indexes: TableIndex[] = [];
  const unique: TableIndex[] = [];
  const made: Table<Name, Row> = {
    name,
    primaryKey: entries[0]?.[0] ?? '',
    columns: Object.fromEntries(entries.map(([column, { type }]) => [column, type])),
    json: entries.filter(([, { isJson }]) => isJson).map(([column]) => column),
    indexes,
    unique,
    index(name, ...columns) {
      indexes.push({ name, columns });
      return made;
    },
    uniqueIndex(name, ...columns) {
      unique.push({ name, columns });
      return made;
    },
  };
  return made;
}
