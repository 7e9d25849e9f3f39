import type { AppContextValue } from '@/screen/use-app';

type OpenRecord = Pick<AppContextValue, 'store' | 'stopStepCounting' | 'forgetOwnerSettings'>;

/** The open record, with the means to stop its background work. */
export type RecordToDelete = OpenRecord & Pick<AppContextValue, 'session' | 'beginDeletion'>;

/** An owner whose record may not be open. */
export type OwnerToForget = OpenRecord & { ownerId: string };

/**
 * "server-error": nothing was deleted. "local-error": the account is deleted, but a part of the
 * record is still on this phone, until the next start. "account-changed": so is the whole record,
 * because another account has signed in.
 */
export type AccountDeletionResult = 'done' | 'account-changed' | 'server-error' | 'local-error';

/** Deletion of records and accounts. All operations go on when their screen is closed. */
export type Deletion = {
  /** Deletes the record from this phone. Rejects if a part of it may be left. */
  deleteLocalOwnerData(record: RecordToDelete): Promise<void>;
  /** Deletes the account on the server, then the record here, and signs out. Never rejects. */
  deleteAccountFlow(record: RecordToDelete): Promise<AccountDeletionResult>;
  /** Completes interrupted deletions, also of other accounts. Never rejects. */
  finishDeletions(app: Omit<OpenRecord, 'stopStepCounting'>): Promise<void>;
  /**
   * Discards the unfinished deletion of an account that the server still knows, or that its user is
   * about to sign out of: the next start would take that for a deleted account.
   */
  keepAccount(ownerId: string): Promise<void>;
};
