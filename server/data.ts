import { existsSync, mkdirSync, renameSync } from 'node:fs';
import { dirname } from 'node:path';
import { DatabaseSync, type SQLInputValue } from 'node:sqlite';
import type { z } from 'zod';
import { TABLES, TABLES_VERSION } from './tables';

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
    first<Row extends z.ZodType>(row: Row, sql: string, ...values: SQLInputValue[]) {
      const found = file.prepare(sql).get(...values);
      return found ? row.parse(found) : null;
    },
    /** The number of rows that it changed. */
    run(sql: string, ...values: SQLInputValue[]): number {
      return Number(file.prepare(sql).run(...values).changes);
    },
    /** All of the work or none of it. */
    together<Result>(work: () => Result): Result {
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
