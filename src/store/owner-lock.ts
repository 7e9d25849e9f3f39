import { oneAtATime } from '@/platform/in-turn';
import type { Change, LockedStore, Store, StoreWrites } from './types';

/** The queue of one owner. */
type Chain = { inTurn: ReturnType<typeof oneAtATime>; waiting: number; isOver: boolean };

/** The queues in use, by owner. */
export type WriteChains = Map<string, Chain>;

type Listener = (ownerId: string) => void;
const listeners = new Set<Listener>();

/**
 * Calls the listener after each task that wrote rows of an owner. Returns the unsubscribe function.
 */
export function onWritten(listener: Listener): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}

/** Records in `app_meta` do not notify: screens that show them update themselves. */
const notifies = (table: string) => table !== 'app_meta';

function tableOf(change: Change): string {
  if ('into' in change) return change.into;
  return 'from' in change ? change.from : 'all of them';
}

/** Wraps the writes to report the table after each of them. */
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

/** Thrown by tasks that were waiting while their owner was deleted. */
export class OwnerDeletedError extends Error {
  override readonly name = 'OwnerDeletedError';
}

/**
 * Runs the tasks of one owner one after the other, in call order. Every write, and every
 * read-modify-write, goes through it:
 *
 *     withWorkoutOwnerLock(store, ownerId, async (store) => { … })
 *
 * Inside, use the store that is passed to the task; naming it `store` shadows the outer one. Taking
 * the lock again with it throws instead of deadlocking.
 *
 * Screens reload after a task that wrote rows, unless it is `quiet`.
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
    let hasChanges = false;
    const writes = notifyingWrites(store as LockedStore, (table) => {
      hasChanges ||= notifies(table);
    });
    try {
      if (chain.isOver || store.deletedOwners?.has(ownerId)) {
        throw new OwnerDeletedError('The owner was deleted meanwhile');
      }
      return await task(Object.assign(Object.create(store), writes, { lockedFor: ownerId }));
    } finally {
      if (chain.waiting === 0 && !chain.isOver) chains.delete(ownerId);
      // Also after a failure, since earlier writes of the task are kept.
      if (hasChanges && !quiet) for (const listener of listeners) listener(ownerId);
    }
  });
}

/**
 * A handle on the same store that refuses writes for owners who were deleted through it, so that a
 * late response cannot bring their rows back.
 */
export function storeSession(store: Store): Store {
  return Object.assign(Object.create(store), { deletedOwners: new Set<string>() });
}

/**
 * Deletes an owner's data after the tasks before it. Tasks that wait behind it fail with an
 * `OwnerDeletedError`; new ones start with an empty record.
 */
export async function deleteOwnerInTurn(
  store: Store,
  ownerId: string,
  deleteAll: () => Promise<number>,
): Promise<number> {
  // Runs even if this handle deleted the owner before: another one may have written since.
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
