import { oneAtATime } from '@/platform/in-turn';
import type { Change, LockedStore, Store, StoreWrites } from './types';

/** What runs and waits for one owner. */
type Chain = { inTurn: ReturnType<typeof oneAtATime>; waiting: number; isOver: boolean };

/** Of every owner for whom something runs. */
export type WriteChains = Map<string, Chain>;

type Listener = (ownerId: string) => void;
const listeners = new Set<Listener>();

/** Tells of every turn in which rows of an owner were written. The answer ends it. */
export function onWritten(listener: Listener): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}

/** Small records are no news for a screen: whoever writes them shows them. */
const isNews = (table: string) => table !== 'app_meta';

function tableOf(change: Change): string {
  if ('into' in change) return change.into;
  return 'from' in change ? change.from : 'all of them';
}

/** The same writes; each tells, once it is done, into which table it went. */
function notifyingWrites(writes: StoreWrites, onWrite: (table: string) => void): StoreWrites {
  return {
    async upsert(table, row) {
      await writes.upsert(table, row);
      onWrite(table);
    },
    async upsertMany(table, rows) {
      await writes.upsertMany(table, rows);
      onWrite(table);
    },
    async change(changes) {
      await writes.change(changes);
      for (const change of changes) onWrite(tableOf(change));
    },
    async remove(table, key) {
      await writes.remove(table, key);
      onWrite(table);
    },
    async removeWhere(table, filter) {
      const count = await writes.removeWhere(table, filter);
      onWrite(table);
      return count;
    },
    async clearAll() {
      await writes.clearAll();
      onWrite('all of them');
    },
  };
}

/** Fails what waited to change the record of an owner who was deleted meanwhile. */
export class OwnerDeletedError extends Error {
  override readonly name = 'OwnerDeletedError';
}

/**
 * The tasks of one owner run one after the other, in the order of the calls. Whatever reads an
 * owner's record and then writes what follows from it does both in here:
 *
 *     withWorkoutOwnerLock(store, ownerId, async (store) => { … })
 *
 * Inside, use the store that the task is handed; with the same name it hides the other one. It
 * refuses functions that would enter a chain again, and so wait for themselves for ever.
 *
 * Screens read again what a task wrote, unless it is `quiet`: it keeps what they show already.
 */
export async function withWorkoutOwnerLock<Result>(
  store: Store,
  ownerId: string,
  task: (store: LockedStore) => Promise<Result>,
  { quiet = false } = {},
): Promise<Result> {
  if ('lockedFor' in store) {
    throw new Error(`The write chain of ${store.lockedFor} is held: it cannot be entered again`);
  }
  const { chains } = store;
  const chain = chains.get(ownerId) ?? { inTurn: oneAtATime(), waiting: 0, isOver: false };
  chains.set(ownerId, chain);
  chain.waiting += 1;
  return chain.inTurn(async () => {
    chain.waiting -= 1;
    if (chain.isOver || store.deletedOwners?.has(ownerId)) {
      throw new OwnerDeletedError('The owner was deleted meanwhile');
    }
    let hasNews = false;
    const writes = notifyingWrites(store as LockedStore, (table) => {
      hasNews ||= isNews(table);
    });
    try {
      return await task(Object.assign(Object.create(store), writes, { lockedFor: ownerId }));
    } finally {
      if (chain.waiting === 0 && !chain.isOver) chains.delete(ownerId);
      // Also when a later step failed: what was written before it stays.
      if (hasNews && !quiet) for (const listener of listeners) listener(ownerId);
    }
  });
}

/**
 * The same store for whatever begins now. Once it has deleted an owner, nothing that was begun with
 * it brings a row of theirs back, however late its answer comes.
 */
export function storeSession(store: Store): Store {
  return Object.assign(Object.create(store), { deletedOwners: new Set<string>() });
}

/**
 * Deletes an owner once everything before it is written. What was to be written after it was meant
 * for the record that is gone, and fails; the same person can begin a new one at once.
 */
export async function deleteOwnerInTurn(
  store: Store,
  ownerId: string,
  deleteAll: () => Promise<number>,
): Promise<number> {
  // What was written since an earlier deletion, through another handle, goes as well.
  const unmarked: Store = Object.create(store, { deletedOwners: { value: undefined } });
  try {
    return await withWorkoutOwnerLock(unmarked, ownerId, async () => {
      const count = await deleteAll();
      const chain = store.chains.get(ownerId);
      if (chain) chain.isOver = true;
      store.chains.delete(ownerId);
      store.deletedOwners?.add(ownerId);
      return count;
    });
  } catch (error) {
    if (error instanceof OwnerDeletedError) return 0;
    throw error;
  }
}
