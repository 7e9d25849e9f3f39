import { deleteMyAccount } from '@/api/account';
import { ACCOUNT_TRANSITION, isReplaced, signedInAccountId } from '@/auth/signed-in-account';
import { he } from '@/i18n/he';
import { system } from '@/platform/system';
import type { Deletion } from './types';
import { wipeRecord } from './wipe-record';

const { common, productAccess } = he;

/** For whoever was signed out meanwhile, and so sees no screen that would tell. */
function tell(title: string, message?: string) {
  const buttons = [{ id: 'close', label: common.close }];
  system.ask({ title, message, buttons }).catch(() => undefined);
}

export const deletion: Deletion = {
  async wipeLocalData(record) {
    if (signedInAccountId() !== record.session.ownerId) throw new Error(ACCOUNT_TRANSITION);
    const end = record.beginDeletion();
    try {
      await wipeRecord(record);
    } catch (error) {
      end(false);
      throw error;
    }
    end(true);
  },

  async deleteAccount(record) {
    const { ownerId } = record.session;
    const end = record.beginDeletion();
    const isSignedIn = () => signedInAccountId() === ownerId;
    const deleted = await deleteMyAccount(ownerId, isSignedIn).catch(() => null);
    if (!deleted) {
      end(false);
      if (!isSignedIn()) tell(productAccess.deleteAccountFailed);
      return 'server-error';
    }
    try {
      if (isReplaced(ownerId)) return 'account-changed';
      await wipeRecord(record);
      return 'done';
    } catch {
      tell(productAccess.accountDeleted, productAccess.localDeleteFailed);
      return 'local-error';
    } finally {
      await deleted.finishSession();
    }
  },
};
