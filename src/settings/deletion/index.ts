import { deleteMyAccount, getMe } from '@/api/account';
import { readCachedAccount } from '@/api/account-cache';
import { isApiError, toApiError } from '@/api/api-error';
import { emitUnauthorized } from '@/api/request';
import { clearTokenIfMatches, readToken } from '@/api/token-store';
import { ACCOUNT_TRANSITION, isReplaced, signedInAccountId } from '@/auth/signed-in-account';
import { he } from '@/i18n/he';
import { oneAtATime } from '@/platform/in-turn';
import { logFailure } from '@/platform/log-failure';
import { system } from '@/platform/system';
import { getStore } from '@/store/get-store';
import type { Store } from '@/store/types';
import type { AccountDeletionResult, Deletion, OwnerToForget, RecordToDelete } from './types';
import { noteDeletion, unfinishedDeletions } from './unfinished-deletions';
import { wipeRecord } from './wipe-record';

const { common, productAccess } = he;

/** Opens a dialog, since the settings screen closes when the account is signed out meanwhile. */
function notify(title: string, message?: string) {
  const buttons = [{ id: 'close', label: common.close }];
  system.ask({ title, message, buttons }).catch(logFailure('showing the result of a deletion'));
}

/**
 * Deletes the account; null if that failed. When the response was lost, now or at an earlier try, the
 * account is gone if its token is no longer accepted. The note stays only without a connection: a busy
 * server may have kept the account, whose token can be refused later for another reason.
 */
async function deleteOnServer(store: Store, ownerId: string) {
  const wasAsked = (await noteDeletion(store, ownerId, 'asked')) === 'asked';
  try {
    return await deleteMyAccount(ownerId, () => signedInAccountId() === ownerId);
  } catch (cause) {
    const isUnknown = wasAsked || (isApiError(cause) && cause.isOutcomeUnknown);
    const error = isUnknown ? await getMe().then(() => null, toApiError) : null;
    if (error?.isUnauthorized) return { finishSession: async () => undefined };
    if (!error?.isNetworkIssue) await noteDeletion(store, ownerId, null);
    return null;
  }
}

const toOwner = (record: RecordToDelete): OwnerToForget => ({
  ...record,
  ownerId: record.session.ownerId,
});

async function deleteLocalOwnerData(record: RecordToDelete) {
  const { store, session } = record;
  const { ownerId } = session;
  if (signedInAccountId() !== ownerId) throw new Error(ACCOUNT_TRANSITION);
  const end = record.beginDeletion();
  await noteDeletion(store, ownerId, 'record');
  try {
    await wipeRecord(toOwner(record));
  } catch (error) {
    // The owner may go on using the record: it must not be deleted at the next start.
    if (!isReplaced(ownerId)) await noteDeletion(store, ownerId, null);
    end(false);
    throw error;
  }
  await noteDeletion(store, ownerId, null);
  end(true);
}

async function deleteAccountFlow(record: RecordToDelete): Promise<AccountDeletionResult> {
  const { store, session } = record;
  const { ownerId } = session;
  // Chosen again while a deletion was running, which has ended the sign-in and told its result.
  if (signedInAccountId() !== ownerId) return 'account-changed';
  const end = record.beginDeletion();
  const deleted = await deleteOnServer(store, ownerId);
  if (!deleted) {
    end(false);
    if (signedInAccountId() !== ownerId) notify(productAccess.deleteAccountFailed);
    return 'server-error';
  }
  await noteDeletion(store, ownerId, 'account');
  try {
    if (isReplaced(ownerId)) return 'account-changed';
    await wipeRecord(toOwner(record));
    await noteDeletion(store, ownerId, null);
    return 'done';
  } catch {
    notify(productAccess.accountDeleted, productAccess.localDeleteFailed);
    return 'local-error';
  } finally {
    await deleted.finishSession();
  }
}

/** Whether the account still exists on the server, and so was not deleted. */
async function isKnownToServer(ownerId: string): Promise<boolean> {
  const me = await getMe({ timeoutMs: 5000 }).catch(() => null);
  return me?.user?.id === ownerId;
}

/**
 * Completes deletions that were interrupted, for instance by the end of the process. If the server
 * had not responded yet ("asked"), the account counts as deleted once it is signed out here.
 */
async function finishDeletions(app: Parameters<Deletion['finishDeletions']>[0]) {
  const unfinished = await unfinishedDeletions(app.store);
  if (unfinished.length === 0) return;
  const token = await readToken();
  const user = await readCachedAccount(readToken());
  for (const [ownerId, stage] of unfinished) {
    const isUnknown = token !== null && (user === null || user.id === ownerId);
    if (stage === 'asked' && isUnknown) continue;
    const isSignedIn = token !== null && user?.id === ownerId;
    if (stage === 'account' && isSignedIn && (await isKnownToServer(ownerId))) {
      await noteDeletion(app.store, ownerId, null);
      continue;
    }
    try {
      await wipeRecord(
        { ...app, ownerId, stopStepCounting: async () => undefined },
        { late: true },
      );
      await noteDeletion(app.store, ownerId, null);
    } catch (reason) {
      logFailure('completing a deletion')(reason);
      // The owner is signed in and goes on using the record: it must not be deleted later.
      if (stage === 'record' && isSignedIn) await noteDeletion(app.store, ownerId, null);
    }
    if (stage === 'account' && isSignedIn) await clearTokenIfMatches(token, emitUnauthorized);
  }
}

/** One deletion at a time: the settings can be left and opened again while one is running. */
const inTurn = oneAtATime();

export const deletion: Deletion = {
  deleteLocalOwnerData: (record) => inTurn(() => deleteLocalOwnerData(record)),
  deleteAccountFlow: (record) => inTurn(() => deleteAccountFlow(record)),
  finishDeletions: (app) =>
    inTurn(() => finishDeletions(app)).catch(logFailure('completing the deletions')),
  keepAccount: (ownerId) =>
    inTurn(async () => {
      // A deletion that was still running may have ended the sign-in meanwhile.
      if (signedInAccountId() !== ownerId) return;
      const store = await getStore();
      const stage = new Map(await unfinishedDeletions(store)).get(ownerId);
      if (stage !== 'record') await noteDeletion(store, ownerId, null);
    }).catch(logFailure('discarding an unfinished deletion')),
};
