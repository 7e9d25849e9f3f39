import type { Database, Statement } from '@/platform/database/types';

/** Wraps a database to record the statements that are sent to it, except those of `execute`. */
export function recordStatements(database: Database): { database: Database; sent: Statement[] } {
  const sent: Statement[] = [];
  const note =
    <Result>(run: (text: string, params: Statement['params']) => Promise<Result>) =>
    (text: string, params: Statement['params']) => {
      sent.push({ text, params });
      return run(text, params);
    };
  return {
    sent,
    database: {
      execute: database.execute,
      run: note(database.run),
      all: note(database.all),
      first: note(database.first),
      batch: (statements) => {
        sent.push(...statements);
        return database.batch(statements);
      },
    },
  };
}
