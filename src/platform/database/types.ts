export type SqlValue = string | number | null;
export type SqlRow = Record<string, SqlValue>;
export type Statement = { text: string; params: readonly SqlValue[] };

/** An open database. Operations run one at a time, in the order of the calls. */
export type Database = {
  /** Runs statements without parameters. */
  execute(text: string): Promise<void>;
  /** Returns how many rows the statement changed. */
  run(text: string, params: readonly SqlValue[]): Promise<number>;
  all(text: string, params: readonly SqlValue[]): Promise<SqlRow[]>;
  first(text: string, params: readonly SqlValue[]): Promise<SqlRow | null>;
  /** Runs all statements in one transaction. */
  batch(statements: readonly Statement[]): Promise<void>;
};

/** Another browser tab has the database open. */
export class DatabaseInUseError extends Error {
  override readonly name = 'DatabaseInUseError';
}

/**
 * Whether another store may replace a database that does not open. Not where it would keep entries
 * apart from a record that opens the next time.
 */
export type IsReplaceable = () => Promise<boolean>;

/** The file of the application's store. In a browser the worker opens it in advance. */
export const RECORD_FILE = 'ovra.db';

export type DatabaseFacility = {
  /**
   * Returns the same database for the same file name. After a failure the next call tries again. In a
   * browser, the first operation rejects instead if the file cannot be opened.
   */
  open(name: string): Promise<Database>;
};
