/*
 * Holds operations in a map by id and tracks the state of each. `enqueue` adds an operation or
 * recognises a repeated one by a hash of its payload; the `mark` methods then change its state in
 * place, and the purge methods drop operations. The functions below the class decide about
 * conflicts, ownership, tombstones and signing out from the values passed to them, without storing
 * anything.
 */
import { contentHash } from './content-hash';
import type { OutboxOperation, TombstoneRow } from './tables/application';

type NewOperation = Pick<
  OutboxOperation,
  'id' | 'ownerId' | 'kind' | 'payload' | 'localTime' | 'utcTime' | 'timezone'
> & { baseRevision?: number | null; now: string };

/**
 * Carries both sides, so that a caller can compare the queued operation with the refused one.
 */
export class ConflictError extends Error {
  override readonly name = 'ConflictError';

  constructor(
    readonly existing: OutboxOperation,
    readonly incoming: Pick<OutboxOperation, 'id' | 'contentHash'>,
  ) {
    super('אותו מפתח פעולה הגיע עם תוכן שונה');
  }
}

export class OwnershipError extends Error {
  override readonly name = 'OwnershipError';
}

/**
 * A queue of changes to send to the server, with their state from "queued" to "synced". Nothing sends
 * them yet: only `enqueue` is used.
 */
export class Outbox {
  private readonly ops: Map<string, OutboxOperation>;

  constructor(operations: readonly OutboxOperation[] = []) {
    // Keeps the given objects instead of copies. The `mark` methods modify them, and `enqueue` can
    // return the same object, by which `enqueueOperation` recognises a row that is already stored.
    this.ops = new Map(operations.map((operation) => [operation.id, operation]));
  }

  /** Idempotent by id. Fails if the id is queued with other content or for another owner. */
  enqueue({ now, baseRevision = null, ...operation }: NewOperation): OutboxOperation {
    // Covers the payload only. A repeated call with another time, kind or base revision still
    // counts as the same operation.
    const hash = contentHash(operation.payload);
    const existing = this.ops.get(operation.id);
    if (existing) {
      // Checked before the content, so an id of another owner is refused even if the payload is
      // equal.
      if (existing.ownerId !== operation.ownerId) {
        throw new OwnershipError('פעולה קיימת שייכת לחשבון אחר');
      }
      if (existing.contentHash === hash) return existing;
      throw new ConflictError(existing, { id: operation.id, contentHash: hash });
    }
    const queued: OutboxOperation = {
      ...operation,
      baseRevision,
      contentHash: hash,
      state: 'queued',
      attempts: 0,
      lastError: null,
      createdAt: now,
      updatedAt: now,
    };
    this.ops.set(queued.id, queued);
    return queued;
  }

  pending(ownerId: string): OutboxOperation[] {
    // Operations in flight, synced or in conflict are left out. The times are compared as text,
    // which gives the right order for ISO times in UTC. Sorting works on the filtered array and
    // leaves the map alone.
    return this.all()
      .filter(({ state }) => state === 'queued' || state === 'failed')
      .filter((operation) => operation.ownerId === ownerId)
      .sort((a, b) => Number(a.createdAt > b.createdAt) - Number(a.createdAt < b.createdAt));
  }

  all(): OutboxOperation[] {
    return [...this.ops.values()];
  }

  get(id: string): OutboxOperation | undefined {
    return this.ops.get(id);
  }

  require(id: string): OutboxOperation {
    const operation = this.ops.get(id);
    if (!operation) throw new RangeError(`פעולה לא נמצאה: ${id}`);
    return operation;
  }

  markInFlight(id: string, now: string) {
    // Counted when sending starts, so a later failure does not add to it: one start and one
    // failure make one attempt.
    const attempts = this.require(id).attempts + 1;
    this.mark(id, { state: 'inFlight', attempts, updatedAt: now });
  }

  markSynced(id: string, now: string) {
    // Clears the error of an earlier failed attempt.
    this.mark(id, { state: 'synced', lastError: null, updatedAt: now });
  }

  markFailed(id: string, error: string, now: string) {
    this.mark(id, { state: 'failed', lastError: error, updatedAt: now });
  }

  markConflict(id: string, error: string, now: string) {
    this.mark(id, { state: 'conflict', lastError: error, updatedAt: now });
  }

  purgeSynced(): number {
    return this.purge(({ state }) => state === 'synced');
  }

  purgeOwnerForAccountDeletion(ownerId: string): number {
    return this.purge((operation) => operation.ownerId === ownerId);
  }

  private mark(id: string, change: Partial<OutboxOperation>) {
    // Throws for an unknown id. The previous state is not checked, so a queued operation can go
    // straight to "conflict".
    Object.assign(this.require(id), change);
  }

  private purge(goes: (operation: OutboxOperation) => boolean): number {
    // `all` returns a new array, so deleting from the map does not disturb the list, and its
    // length is the number removed.
    const gone = this.all().filter(goes);
    for (const { id } of gone) this.ops.delete(id);
    return gone.length;
  }
}

type Version<Value> = { revision: number; value: Value };

/**
 * The conflict between two edits of one entity, which the user has to resolve; null without one. Not
 * used by a screen yet.
 */
export function detectEditConflict<Value>(
  entityId: string,
  local: Version<Value>,
  remote: Version<Value>,
) {
  // Equal revisions count as no conflict, even if the values differ.
  if (local.revision === remote.revision) return null;
  // Both sides arrived at the same content, so there is nothing to choose. Revisions 2 and 3 with
  // 200 ml each give null; with 200 and 300 ml they give a conflict.
  if (contentHash(local.value) === contentHash(remote.value)) return null;
  return {
    entityId,
    localRevision: local.revision,
    remoteRevision: remote.revision,
    local: local.value,
    remote: remote.value,
    requiresUserChoice: true,
    options: ['keep-local', 'keep-remote', 'manual-merge'],
  } as const;
}

/** Not used by a screen yet. */
export function assertOwnership({ ownerId }: { ownerId: string }, activeOwnerId: string) {
  if (ownerId === activeOwnerId) return;
  throw new OwnershipError(`פעולה של ${ownerId} אינה מסונכרנת תחת החשבון הפעיל ${activeOwnerId}`);
}

/** Not used by a screen yet. */
export function applyTombstones<Row extends { id: string }>(
  rows: readonly Row[],
  tombstones: readonly Pick<TombstoneRow, 'entityId'>[],
): Row[] {
  // A set keeps the lookup cheap for each row. Only ids are compared, so the tombstones have to be
  // about the same kind of entity as the rows.
  const deleted = new Set(tombstones.map(({ entityId }) => entityId));
  return rows.filter(({ id }) => !deleted.has(id));
}

/** Not used by a screen yet. */
export function planSignOut(outbox: Outbox, ownerId: string) {
  // Failed operations count as well as queued ones, so one of each gives 2 and requires a choice.
  const pendingCount = outbox.pending(ownerId).length;
  return {
    pendingCount,
    requiresUserChoice: pendingCount > 0,
    allowedChoices: ['sync-first', 'keep-encrypted', 'discard-explicit'],
  } as const;
}
