import { z } from 'zod';
import { logFailure } from '@/platform/log-failure';
import { UNFINISHED_DELETIONS_KEY } from '@/store/keys';
import { changeRecord, readRecord, sharedRecord } from '@/store/records';
import type { Store } from '@/store/types';

/**
 * "record": only the record is deleted, not the account. "asked": the server was asked to delete
 * the account, and has not responded yet. "account": it has deleted the account.
 */
const stage = z.enum(['record', 'asked', 'account']);
export type DeletionStage = z.output<typeof stage>;

const record = sharedRecord(UNFINISHED_DELETIONS_KEY, z.record(z.string(), stage));

/** The deletions that were begun but not completed, by owner: the next start resumes them. */
export async function unfinishedDeletions(store: Store) {
  return Object.entries((await readRecord(store, record)) ?? {});
}

/**
 * Notes the stage of a deletion, null once it is complete, and returns the one noted before. A failure
 * does not stop it.
 */
export async function noteDeletion(store: Store, ownerId: string, stage: DeletionStage | null) {
  let before: DeletionStage | undefined;
  await changeRecord(store, record, (known) => {
    const { [ownerId]: noted, ...others } = known ?? {};
    before = noted;
    const next = stage ? { ...others, [ownerId]: stage } : others;
    return Object.keys(next).length > 0 ? next : null;
  }).catch(logFailure('noting a deletion'));
  return before;
}
