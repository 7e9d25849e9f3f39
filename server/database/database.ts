/*
 * Opens the SQLite file and returns helpers that share its one connection and check the rows they
 * read with a zod schema. The version of the tables is settled first, so callers get a file that
 * has the current ones. All calls are synchronous.
 */
import { existsSync, mkdirSync, renameSync } from 'node:fs';
import { dirname } from 'node:path';
import { DatabaseSync, type SQLInputValue } from 'node:sqlite';
import { z } from 'zod';
import { TABLES, TABLES_VERSION } from './tables';

/** SQLite stores booleans as 0 and 1. */
export const booleanColumn = z.number().transform(Boolean);

/** A column that holds an object as JSON text. */
export function jsonColumn<Schema extends z.ZodType>(schema: Schema) {
  return z
    .string()
    .transform((text): unknown => JSON.parse(text))
    .pipe(schema);
}

export type Data = ReturnType<typeof openDatabase>;

/**
 * SQLite reports 0 for a new file, so 0 can't serve as a version of the tables.
 */
function versionOf(file: DatabaseSync): unknown {
  return file.prepare('PRAGMA user_version').get()?.user_version;
}

/** Opens the database. Renames a file with another version of the tables, and starts a new one. */
export function openDatabase(path: string) {
  mkdirSync(dirname(path), { recursive: true });
  // Has to be asked before the file is opened, because opening creates it.
  const isNew = !existsSync(path);
  let file = new DatabaseSync(path);
  if (!isNew && versionOf(file) !== TABLES_VERSION) {
    file.close();
    renameSync(path, `${path}.${Date.now()}.old`);
    file = new DatabaseSync(path);
  }
  // The setting belongs to the connection, not to the file, and the tables' ON DELETE CASCADE
  // depends on it.
  file.exec('PRAGMA foreign_keys = ON');
  if (versionOf(file) !== TABLES_VERSION) {
    // Tables and version are committed together, so a crash halfway cannot leave tables without
    // their number.
    file.exec(`BEGIN; ${TABLES} PRAGMA user_version = ${TABLES_VERSION}; COMMIT`);
  }

  return {
    all<Row extends z.ZodType>(row: Row, sql: string, ...values: SQLInputValue[]) {
      return file
        .prepare(sql)
        .all(...values)
        .map((found) => row.parse(found));
    },
    /** Throws if there is no row. */
    one<Row extends z.ZodType>(row: Row, sql: string, ...values: SQLInputValue[]) {
      return row.parse(file.prepare(sql).get(...values));
    },
    first<Row extends z.ZodType>(row: Row, sql: string, ...values: SQLInputValue[]) {
      const found = file.prepare(sql).get(...values);
      return found ? row.parse(found) : null;
    },
    /** Returns the number of changed rows. */
    run(sql: string, ...values: SQLInputValue[]): number {
      return Number(file.prepare(sql).run(...values).changes);
    },
    transaction<Result>(work: () => Result): Result {
      // Takes the write lock at once, so that reads in `work` stay true until the commit. `work`
      // must be synchronous, or COMMIT would run before it has ended, and must not call
      // transaction itself, since SQLite refuses a BEGIN within another.
      file.exec('BEGIN IMMEDIATE');
      try {
        const result = work();
        file.exec('COMMIT');
        return result;
      } catch (error) {
        file.exec('ROLLBACK');
        throw error;
      }
    },
    close: () => file.close(),
  };
}
