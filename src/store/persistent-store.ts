import { getStore } from './get-store';
import type { Store } from './types';

/**
 * For what a button in the tray begins, with no screen to tell of a failure. A store that stands in
 * for the person's record would lose what is written: then nothing is done.
 */
export async function withPersistentStore(work: (store: Store) => Promise<unknown>): Promise<void> {
  try {
    const store = await getStore();
    if (store.keepsRecords) await work(store);
  } catch {
    // The next start of the application finds the record as it was.
  }
}
