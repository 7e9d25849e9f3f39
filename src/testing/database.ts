import { DatabaseSync, type SQLInputValue } from 'node:sqlite';
import type { Database, SqlRow } from '@/platform/database/types';

/** An SQLite database, in memory by default. */
export function openTestDatabase(file = ':memory:'): Database & { close(): void } {
  const db = new DatabaseSync(file);
  const values = (params: readonly unknown[]) => params as SQLInputValue[];
  const run = async (text: string, params: readonly unknown[]) =>
    Number(db.prepare(text).run(...values(params)).changes);
  const all = async (text: string, params: readonly unknown[]) =>
    db.prepare(text).all(...values(params)) as SqlRow[];
  return {
    execute: async (text) => db.exec(text),
    run,
    all,
    first: async (text, params) => (await all(text, params))[0] ?? null,
    batch: async (statements) => {
      db.exec('BEGIN IMMEDIATE');
      try {
        for (const { text, params } of statements) db.prepare(text).run(...values(params));
        db.exec('COMMIT');
      } catch (error) {
        db.exec('ROLLBACK');
        throw error;
      }
    },
    close: () => db.close(),
  };
}
