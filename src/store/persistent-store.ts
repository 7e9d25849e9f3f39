import { logFailure } from '@/platform/log-failure';
import { getStore } from './get-store';
import type { Store } from './types';

/**
 * Runs background work, such as the buttons of notifications, on the database. "failed" if it throws,
 * or if only the in-memory fallback is available, which loses what is written to it.
 */
export async function withPersistentStore<Result>(
  work: (store: Store) => Promise<Result>,
): Promise<Result | 'failed'> {
  try {
    const store = await getStore();
    if (store.keepsRecords) return await work(store);
  } catch (error) {
    logFailure('running background work on the database')(error);
  }
  return 'failed';
}
