import { contentHash } from './content-hash';
import { newId } from './new-id';
import type { Store } from './types';

type NewOperation = {
  ownerId: string;
  kind: string;
  payload: object;
  timezone: string;
  /** Given where the same operation must not be queued twice. */
  id?: string;
  baseRevision?: number | null;
};

/** Returns the id of the operation, which is written only if it is not there yet. */
export async function enqueueOperation(store: Store, operation: NewOperation): Promise<string> {
  const { id = newId('op'), ownerId, kind, payload, timezone, baseRevision = null } = operation;
  const hash = contentHash(payload);
  const queued = await store.get('outbox_operation', id);
  if (queued) {
    if (queued.contentHash === hash) return id;
    throw new Error('אותו מפתח פעולה הגיע עם תוכן שונה');
  }
  const now = new Date();
  const instant = now.toISOString();
  await store.upsert('outbox_operation', {
    id,
    ownerId,
    kind,
    payload,
    contentHash: hash,
    localTime: now.toString(),
    utcTime: instant,
    timezone,
    state: 'queued',
    attempts: 0,
    baseRevision,
    createdAt: instant,
    updatedAt: instant,
  });
  return id;
}

export async function pendingOperationCount(store: Store, ownerId: string): Promise<number> {
  return (await store.all('outbox_operation', { where: { ownerId, state: 'queued' } })).length;
}
