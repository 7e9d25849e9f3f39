import { type KeyValueBackend, MemoryStore } from './memory-store';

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

/** Used where the database does not open. In a browser it keeps its rows in the local storage. */
export async function openReplacementStore(): Promise<MemoryStore> {
  const store = new MemoryStore(localStorageBackend());
  await store.init();
  return store;
}
