import { MemoryStore } from '@/store/memory-store';
import { SqliteStore } from '@/store/sqlite-store';
import type { Store } from '@/store/types';
import { openTestDatabase } from './database';

async function opened(store: Store): Promise<Store> {
  await store.init();
  return store;
}

/** For `describe.each`: what the repository promises holds in both. */
export const stores = [
  {
    backend: 'SQLite',
    emptyStore: () => opened(new SqliteStore({ open: async () => openTestDatabase() })),
  },
  { backend: 'memory', emptyStore: () => opened(new MemoryStore()) },
];
