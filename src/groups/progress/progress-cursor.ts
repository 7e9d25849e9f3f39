import { z } from 'zod';
import { progressCursorKey } from '@/store/keys';
import { changeRecord, ownerRecord, readRecord } from '@/store/records';
import type { Store } from '@/store/types';

const progressCursor = z.object({
  sent: z.record(z.string(), z.string()).catch({}),
  lastSyncAt: z.string().nullable().catch(null),
});

/** What the server has accepted so far: the hash of each day, and the time of the last upload. */
export type ProgressCursor = z.output<typeof progressCursor>;

export const EMPTY_CURSOR: ProgressCursor = { sent: {}, lastSyncAt: null };

export type CursorStorage = {
  read(ownerId: string): Promise<ProgressCursor>;
  write(ownerId: string, cursor: ProgressCursor): Promise<void>;
};

const storedCursor = ownerRecord(progressCursorKey, progressCursor);

export function createStoreCursorStorage(store: Store): CursorStorage {
  return {
    read: async (ownerId) => (await readRecord(store, storedCursor(ownerId))) ?? EMPTY_CURSOR,
    async write(ownerId, cursor) {
      await changeRecord(store, storedCursor(ownerId), () => cursor);
    },
  };
}

/** Keeps a single cursor in memory, for any owner. */
export function createMemoryCursorStorage(cursor = EMPTY_CURSOR): CursorStorage {
  let current = cursor;
  return {
    read: async () => current,
    async write(_, next) {
      current = next;
    },
  };
}
