import { database } from '@/platform/database';
import { DatabaseInUseError } from '@/platform/database/types';
import { type KeyValueBackend, MemoryStore } from './memory-store';
import { SqliteStore } from './sqlite-store';
import type { Store } from './types';

let opening: Promise<Store> | null = null;

/**
 * The one store of this process. Fails with a DatabaseInUseError while another tab holds the
 * database, and can then be called again.
 */
export function getStore(): Promise<Store> {
  opening ??= openStore().catch((error) => {
    opening = null;
    throw error;
  });
  return opening;
}

/** A store that is not opened yet. */
export const createStore = () => new SqliteStore(database);

async function openStore(): Promise<Store> {
  const store = createStore();
  try {
    await store.init();
    return store;
  } catch (error) {
    // No fallback here: entries in memory would be missing from the other tab's database.
    if (error instanceof DatabaseInUseError) throw error;
    console.warn('[OVRA] אחסון SQLite לא נטען, ממשיכים בזיכרון בלבד:', error);
  }
  const memory = new MemoryStore(localStorageBackend());
  await memory.init();
  return memory;
}

/** Undefined on phones, and in browsers that block storage. */
function localStorageBackend(): KeyValueBackend | undefined {
  try {
    const storage = globalThis.localStorage;
    return (
      storage && {
        read: (key) => storage.getItem(key),
        write: (key, text) => storage.setItem(key, text),
        remove: (key) => storage.removeItem(key),
      }
    );
  } catch {
    return undefined;
  }
}
