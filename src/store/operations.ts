import { newId } from './new-id';
import { Outbox } from './outbox';
import type { Change, LockedStore, Store } from './types';

type NewOperation = {
  /** A stable id queues the operation once, however often it is called. */
  id?: string;
  ownerId: string;
  kind: string;
  payload: object;
  timezone: string;
  baseRevision?: number;
};

/** Returns the row to write in one transaction with the change itself; empty if queued already. */
export async function enqueueOperation(
  store: LockedStore,
  { id = newId('op'), ...operation }: NewOperation,
): Promise<Change> {
  const queued = await store.get('outbox_operation', id);
  const now = new Date();
  const instant = now.toISOString();
  const row = new Outbox(queued ? [queued] : []).enqueue({
    ...operation,
    id,
    localTime: now.toString(),
    utcTime: instant,
    now: instant,
  });
  return { into: 'outbox_operation', rows: row === queued ? [] : [row] };
}

/** Not used by a screen yet. */
export function pendingOperationCount(store: Store, ownerId: string): Promise<number> {
  return store.count('outbox_operation', { ownerId, state: 'queued' });
}
