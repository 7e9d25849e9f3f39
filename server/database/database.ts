import { existsSync, mkdirSync, renameSync } from 'node:fs';
import { dirname } from 'node:path';
import { DatabaseSync, type SQLInputValue } from 'node:sqlite';
import { z } from 'zod';
import { TABLES, TABLES_VERSION } from './tables';

/** SQLite knows no true and false. */
export const flag = z.number().transform(Boolean);

/** A column that holds a whole record as text. */
export function record<Schema extends z.ZodType>(schema: Schema) {
  return z
    .string()
    .transform((text): unknown => JSON.parse(text))
    .pipe(schema);
}

export type Data = ReturnType<typeof openData>;

function versionOf(file: DatabaseSync): unknown {
  return file.prepare('PRAGMA user_version').get()?.user_version;
}

/** Opens the one file that everything is kept in. A file with other tables is set aside. */
export function openData(path: string) {
  mkdirSync(dirname(path), { recursive: true });
  const isNew = !existsSync(path);
  let file = new DatabaseSync(path);
  if (!isNew && versionOf(file) !== TABLES_VERSION) {
    file.close();
    renameSync(path, `${path}.${Date.now()}.old`);
    file = new DatabaseSync(path);
  }
  file.exec('PRAGMA foreign_keys = ON');
  if (versionOf(file) !== TABLES_VERSION) {
    file.exec(`BEGIN; ${TABLES} PRAGMA user_version = ${TABLES_VERSION}; COMMIT`);
  }

  return {
    all<Row extends z.ZodType>(row: Row, sql: string, ...values: SQLInputValue[]) {
      return file
        .prepare(sql)
        .all(...values)
        .map((found) => row.parse(found));
    },
    /** For what is certainly there. */
    one<Row extends z.ZodType>(row: Row, sql: string, ...values: SQLInputValue[]) {
      return row.parse(file.prepare(sql).get(...values));
    },
    first<Row extends z.ZodType>(row: Row, sql: string, ...values: SQLInputValue[]) {
      const found = file.prepare(sql).get(...values);
      return found ? row.parse(found) : null;
    },
    /** The number of rows that it changed. */
    run(sql: string, ...values: SQLInputValue[]): number {
      return Number(file.prepare(sql).run(...values).changes);
    },
    /** All of the work or none of it. */
    transaction<Result>(work: () => Result): Result {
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
