import { z } from 'zod';
import { type AccountUser, accountUser } from '@/api/account-schemas';
import { contentHash } from '@/store/content-hash';
import { storedSecret } from './stored-secret';

export const KEPT_ACCOUNT_KEY = 'ovra.auth.account.v1';

const stored = storedSecret(KEPT_ACCOUNT_KEY);
const record = z.object({ fingerprint: z.string(), user: accountUser });

/** Whose account a token stands for, so that a start without a network still opens their record. */
export async function keepAccount(token: string, user: AccountUser): Promise<void> {
  await stored.write(JSON.stringify({ fingerprint: contentHash(token), user }));
}

/** Null when the last account known came with another token. */
export async function readKeptAccount(token: string): Promise<AccountUser | null> {
  const text = await stored.read();
  try {
    const kept = record.parse(JSON.parse(text ?? 'null'));
    return kept.fingerprint === contentHash(token) ? kept.user : null;
  } catch {
    return null;
  }
}

export async function forgetAccount(): Promise<void> {
  await stored.write(null);
}
