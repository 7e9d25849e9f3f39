export type SqlValue = string | number | null;
export type SqlRow = Record<string, SqlValue>;
export type Statement = { text: string; params: readonly SqlValue[] };

/** One open database. Its operations take turns, in the order of the calls. */
export type Database = {
  /** Runs text without parameters. */
  execute(text: string): Promise<void>;
  /** Returns how many rows the statement changed. */
  run(text: string, params: readonly SqlValue[]): Promise<number>;
  all(text: string, params: readonly SqlValue[]): Promise<SqlRow[]>;
  first(text: string, params: readonly SqlValue[]): Promise<SqlRow | null>;
  /** Runs every statement or none, and lets nothing else in between. */
  batch(statements: readonly Statement[]): Promise<void>;
};

/** In a browser one tab at a time holds the database; the others are told so. */
export class DatabaseInUseError extends Error {
  override readonly name = 'DatabaseInUseError';
}

/** A browser opens it before it is asked to. */
export const RECORD_FILE = 'ovra.db';

export type DatabaseFacility = {
  /**
   * Opened once for a name and shared from then on; a failed opening may be tried again. Some only
   * say with the first operation that it failed.
   */
  open(name: string): Promise<Database>;
};
