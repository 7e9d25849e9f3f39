import type { AppContextValue } from '@/screen/use-app';

type OpenRecord = Pick<AppContextValue, 'store' | 'stopStepCounting' | 'forgetOwnerSettings'>;

/** The open record, and what stops the work that is done for it. */
export type RecordToDelete = OpenRecord & Pick<AppContextValue, 'session' | 'beginDeletion'>;

/** Somebody whose record need not be open. */
export type OwnerToForget = OpenRecord & { ownerId: string };

/**
 * What became of an account: "offline" and "server-error" leave everything as it was, "local-error"
 * leaves a part of the record on this phone until the next start. After "account-changed" somebody
 * else is signed in, and the record goes at the next start.
 */
export type AccountDeletionResult =
  'done' | 'account-changed' | 'offline' | 'server-error' | 'local-error';

/** All go on when the screen that began them is gone. */
export type Deletion = {
  /** Deletes the record from this phone. Rejects when a part of it may be left. */
  deleteLocalOwnerData(record: RecordToDelete): Promise<void>;
  /** Deletes the account with the server, then the record here, and ends the sign-in. Never rejects. */
  deleteAccountFlow(record: RecordToDelete): Promise<AccountDeletionResult>;
  /** Goes on with what was cut off, whoever is signed in now. Never rejects. */
  finishDeletions(app: Omit<OpenRecord, 'stopStepCounting'>): Promise<void>;
  /**
   * Whoever came in again after a deletion that nobody answered writes on, and must not lose that.
   * One that was answered is over only when the server has confirmed the account.
   */
  keepAccount(ownerId: string, isConfirmed: boolean): Promise<void>;
};
