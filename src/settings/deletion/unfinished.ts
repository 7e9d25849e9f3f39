import { z } from 'zod';
import { UNFINISHED_DELETIONS_KEY } from '@/store/keys';
import { changeRecord, readRecord, sharedRecord } from '@/store/records';
import type { Store } from '@/store/types';

/**
 * How far it came. "record": the person stays signed in. "asked": the server has not answered yet
 * whether it deleted the account. "account": it has.
 */
const stage = z.enum(['record', 'asked', 'account']);
export type DeletionStage = z.output<typeof stage>;

const record = sharedRecord(UNFINISHED_DELETIONS_KEY, z.record(z.string(), stage));

/** By owner. The application may end at any moment: the next start reads here what is left to do. */
export async function unfinishedDeletions(store: Store) {
  return Object.entries((await readRecord(store, record)) ?? {});
}

/** Null: nothing is left to delete. A phone that is full can keep no note, and deletes all the same. */
export async function noteDeletion(store: Store, ownerId: string, stage: DeletionStage | null) {
  await changeRecord(store, record, (known) => {
    const { [ownerId]: _, ...others } = known ?? {};
    const next = stage ? { ...others, [ownerId]: stage } : others;
    return Object.keys(next).length > 0 ? next : null;
  }).catch(() => undefined);
}
