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

const PATIENCE_MS = 10_000;
const PAUSE_MS = 50;

/**
 * After a reload the page before may keep the files for another moment. Taken for a broken
 * database, that would send what the person enters next where no later start looks for it.
 */
async function openFiles(name: string) {
  const { openDatabaseAsync } = await import('expo-sqlite');
  const end = Date.now() + PATIENCE_MS;
  for (;;) {
    try {
      return await openDatabaseAsync(name);
    } catch (error) {
      if (Date.now() >= end) throw error;
      await new Promise((resolve) => setTimeout(resolve, PAUSE_MS));
    }
  }
}

export const database = openOnce(async (name) => {
  filesHeld ??= holdFiles().catch((error) => {
    filesHeld = undefined;
    throw error;
  });
  // A browser without private files says so here, and there is nothing to wait for.
  await Promise.all([filesHeld, navigator.storage.getDirectory()]);
  const connection = await openFiles(name);
  // Browsers have no memory to share between connections, which the quick write-ahead log wants
  // unless it is promised to be alone. Without it a write takes four times as long.
  await connection.execAsync('PRAGMA locking_mode = EXCLUSIVE');
  return connection;
});
