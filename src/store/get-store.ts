import { database, isReplaceable } from '@/platform/database';
import { openReplacementStore } from './replacement-store';
import { SqliteStore } from './sqlite-store';
import type { Store } from './types';

let opening: Promise<Store> | null = null;

/**
 * The one store of this process. Fails if the database does not open and nothing may replace it, for
 * instance while another tab holds it, and can then be called again.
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
    if (!(await isReplaceable())) throw error;
    console.warn('[OVRA] אחסון SQLite לא נטען, ממשיכים בזיכרון בלבד:', error);
  }
  return openReplacementStore();
}
