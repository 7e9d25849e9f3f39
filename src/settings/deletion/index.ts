import { deleteMyAccount, getMe } from '@/api/account';
import { readCachedAccount } from '@/api/account-cache';
import { type ApiErrorKind, isApiError } from '@/api/api-error';
import { emitUnauthorized } from '@/api/request';
import { getAuthMethods } from '@/api/sign-in';
import { clearTokenIfMatches, readToken } from '@/api/token-store';
import { ACCOUNT_TRANSITION, isReplaced, signedInAccountId } from '@/auth/signed-in-account';
import { he } from '@/i18n/he';
import { oneAtATime } from '@/platform/in-turn';
import { system } from '@/platform/system';
import { getStore } from '@/store/get-store';
import type { AccountDeletionResult, Deletion, OwnerToForget, RecordToDelete } from './types';
import { noteDeletion, unfinishedDeletions } from './unfinished';
import { wipeRecord } from './wipe-record';

const { common, productAccess } = he;

/** After these nobody knows whether the server did it. */
const UNCERTAIN: readonly ApiErrorKind[] = ['timeout', 'offline', 'server', 'invalidResponse'];

/** For whoever was signed out meanwhile, and so sees no screen that shows it. */
function notify(title: string, message?: string) {
  const buttons = [{ id: 'close', label: common.close }];
  system.ask({ title, message, buttons }).catch(() => undefined);
}

/**
 * Null when the account is as before. An answer may be lost on its way: then a token that no
 * longer works says that the account is gone.
 */
async function deleteOnServer(ownerId: string) {
  try {
    return await deleteMyAccount(ownerId, () => signedInAccountId() === ownerId);
  } catch (cause) {
    if (!isApiError(cause) || !UNCERTAIN.includes(cause.kind)) return null;
    const reason = await getMe().catch((error: unknown) => error);
    const isGone = isApiError(reason) && reason.isUnauthorized;
    return isGone ? { finishSession: async () => undefined } : null;
  }
}

const ownerOf = (record: RecordToDelete): OwnerToForget => ({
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
    await wipeRecord(ownerOf(record));
  } catch (error) {
    // Whoever is told that it failed writes on, and must not lose that at the next start.
    if (!isReplaced(ownerId)) await noteDeletion(store, ownerId, null);
    end(false);
    throw error;
  }
  await noteDeletion(store, ownerId, null);
  end(true);
}

/** Asked for something that changes nothing: afterwards it is certain that no deletion was sent. */
const isOffline = () =>
  getAuthMethods().then(
    () => false,
    (error: unknown) => isApiError(error) && error.isNetworkIssue,
  );

async function deleteAccountFlow(record: RecordToDelete): Promise<AccountDeletionResult> {
  if (await isOffline()) return 'offline';
  const { store, session } = record;
  const { ownerId } = session;
  const end = record.beginDeletion();
  await noteDeletion(store, ownerId, 'asked');
  const deleted = await deleteOnServer(ownerId);
  await noteDeletion(store, ownerId, deleted ? 'account' : null);
  if (!deleted) {
    end(false);
    if (signedInAccountId() !== ownerId) notify(productAccess.deleteAccountFailed);
    return 'server-error';
  }
  try {
    if (isReplaced(ownerId)) return 'account-changed';
    await wipeRecord(ownerOf(record));
    await noteDeletion(store, ownerId, null);
    return 'done';
  } catch {
    notify(productAccess.accountDeleted, productAccess.localDeleteFailed);
    return 'local-error';
  } finally {
    await deleted.finishSession();
  }
}

/** A deleted account never comes back: one that the server knows was not deleted. */
async function isKnownToServer(ownerId: string): Promise<boolean> {
  const me = await getMe({ timeoutMs: 5000 }).catch(() => null);
  return me?.user?.id === ownerId;
}

/**
 * Only what this phone was asked to delete. The server may not have answered: then the account is
 * gone when the phone is signed out of it at once.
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
      console.warn('[OVRA] מחיקת הנתונים לא הושלמה, וננסה שוב בהפעלה הבאה:', reason);
      // Whoever is here goes on writing, and must not lose that at the next start.
      if (stage === 'record' && isSignedIn) await noteDeletion(app.store, ownerId, null);
    }
    if (stage === 'account' && isSignedIn) await clearTokenIfMatches(token, emitUnauthorized);
  }
}

/** Whoever comes back to the settings may ask for the second while the first goes on. */
const inTurn = oneAtATime();

export const deletion: Deletion = {
  deleteLocalOwnerData: (record) => inTurn(() => deleteLocalOwnerData(record)),
  deleteAccountFlow: (record) => inTurn(() => deleteAccountFlow(record)),
  finishDeletions: (app) => inTurn(() => finishDeletions(app)).catch(() => undefined),
  keepAccount: (ownerId, isConfirmed) =>
    inTurn(async () => {
      // A deletion that went on until now ends the sign-in: what was known before is old.
      if (signedInAccountId() !== ownerId) return;
      const store = await getStore();
      const stage = new Map(await unfinishedDeletions(store)).get(ownerId);
      const isOver = stage === 'asked' || (stage === 'account' && isConfirmed);
      if (isOver) await noteDeletion(store, ownerId, null);
    }).catch(() => undefined),
};
