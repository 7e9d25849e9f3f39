import type { AppContextValue } from '@/screen/use-app';

/** The open record, and what stops the work that is done for it. */
export type RecordToDelete = Pick<
  AppContextValue,
  'store' | 'session' | 'beginDeletion' | 'stopStepCounting' | 'forgetOwnerSettings'
>;

/**
 * What became of an account: "server-error" leaves everything as it was, "local-error" leaves a part
 * of the record on this phone. After "account-changed" somebody else is signed in, and nothing here
 * was deleted.
 */
export type AccountDeletionResult = 'done' | 'account-changed' | 'server-error' | 'local-error';

/** Both go on when the screen that began them is gone. */
export type Deletion = {
  /** Deletes the record from this phone. Rejects when a part of it may be left. */
  wipeLocalData(record: RecordToDelete): Promise<void>;
  /** Deletes the account with the server, then the record here, and ends the sign-in. Never rejects. */
  deleteAccount(record: RecordToDelete): Promise<AccountDeletionResult>;
};
