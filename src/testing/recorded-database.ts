import type { Database, Statement } from '@/platform/database/types';

/** The same database, and every statement with parameters that was sent to it. */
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
