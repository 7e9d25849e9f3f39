import { deleteMyAccount, getMe } from '@/api/account';
import { type ApiErrorKind, isApiError } from '@/api/api-error';
import { ACCOUNT_TRANSITION, isReplaced, signedInAccountId } from '@/auth/signed-in-account';
import { he } from '@/i18n/he';
import { oneAtATime } from '@/platform/in-turn';
import { system } from '@/platform/system';
import type { AccountDeletionResult, Deletion, RecordToDelete } from './types';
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

async function wipeLocalData(record: RecordToDelete) {
  if (signedInAccountId() !== record.session.ownerId) throw new Error(ACCOUNT_TRANSITION);
  const end = record.beginDeletion();
  try {
    await wipeRecord(record);
  } catch (error) {
    end(false);
    throw error;
  }
  end(true);
}

async function deleteAccount(record: RecordToDelete): Promise<AccountDeletionResult> {
  const { ownerId } = record.session;
  const end = record.beginDeletion();
  const deleted = await deleteOnServer(ownerId);
  if (!deleted) {
    end(false);
    if (signedInAccountId() !== ownerId) notify(productAccess.deleteAccountFailed);
    return 'server-error';
  }
  try {
    if (isReplaced(ownerId)) return 'account-changed';
    await wipeRecord(record);
    return 'done';
  } catch {
    notify(productAccess.accountDeleted, productAccess.localDeleteFailed);
    return 'local-error';
  } finally {
    await deleted.finishSession();
  }
}

/** Whoever comes back to the settings may ask for the second while the first goes on. */
const inTurn = oneAtATime();

export const deletion: Deletion = {
  wipeLocalData: (record) => inTurn(() => wipeLocalData(record)),
  deleteAccount: (record) => inTurn(() => deleteAccount(record)),
};
