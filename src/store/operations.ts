import { contentHash } from './content-hash';
import type { Change, LockedStore, WritableRow } from './types';

type NewOperation = {
  id: string;
  ownerId: string;
  kind: string;
  payload: object;
  timezone: string;
  baseRevision?: number | null;
};

/** To be written together with what the operation is about; empty when it is already queued. */
export async function queueing(store: LockedStore, operation: NewOperation): Promise<Change> {
  const { id, ownerId, kind, payload, timezone, baseRevision } = operation;
  const hash = contentHash(payload);
  const queued = await store.get('outbox_operation', id);
  if (queued && queued.contentHash !== hash) {
    throw new Error('אותו מפתח פעולה הגיע עם תוכן שונה');
  }
  const now = new Date();
  const instant = now.toISOString();
  const row: WritableRow<'outbox_operation'> = {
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
  };
  return { into: 'outbox_operation', rows: queued ? [] : [row] };
}
