import { openOnce } from './connection';
import { DatabaseInUseError } from './types';

/** The browser lends its private files to one tab at a time; the lock says so before it fails. */
function holdFiles(): Promise<void> {
  return new Promise((resolve, reject) => {
    navigator.locks
      .request('ovra-database', { ifAvailable: true }, (lock) => {
        if (!lock) throw new DatabaseInUseError('Another tab holds the database');
        resolve();
        // The page keeps the lock until it closes.
        return new Promise<never>(() => undefined);
      })
      .catch(reject);
  });
}

let filesHeld: Promise<void> | undefined;

export const database = openOnce(async (name) => {
  filesHeld ??= holdFiles();
  await filesHeld.catch((error) => {
    filesHeld = undefined;
    throw error;
  });
  const { openDatabaseAsync } = await import('expo-sqlite');
  const connection = await openDatabaseAsync(name);
  // Browsers have no memory to share between connections, which the quick write-ahead log wants
  // unless it is promised to be alone. Without it a write takes four times as long.
  await connection.execAsync('PRAGMA locking_mode = EXCLUSIVE');
  return connection;
});
