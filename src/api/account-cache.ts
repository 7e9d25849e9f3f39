import { z } from 'zod';
import { contentHash } from '@/store/content-hash';
import { type AccountUser, accountUser } from './account-schemas';
import { storedSecret } from './stored-secret';

export const ACCOUNT_KEY = 'ovra.auth.account.v1';

const stored = storedSecret(ACCOUNT_KEY);
const record = z.object({ fingerprint: z.string(), user: accountUser });

/** Read first; secure storage only serves the next start. */
let cached: { token: string; user: AccountUser } | null = null;

/** The account that the server returned for this token, if it is known. */
export function accountForToken(token: string): AccountUser | null {
  return cached?.token === token ? cached.user : null;
}

/** Saves the account of a token, so that a start without a network opens the right record. */
export async function cacheAccount(token: string, user: AccountUser): Promise<void> {
  cached = { token, user };
  await stored.write(JSON.stringify({ fingerprint: contentHash(token), user }));
}

/** Null if the saved account belongs to another token than the one being read. */
export async function readCachedAccount(
  reading: Promise<string | null>,
): Promise<AccountUser | null> {
  // In parallel, since secure storage is slow on phones.
  const [token, text] = await Promise.all([reading, stored.read()]);
  if (!token) return null;
  try {
    const saved = record.parse(JSON.parse(text ?? 'null'));
    if (saved.fingerprint === contentHash(token)) cached ??= { token, user: saved.user };
  } catch {
    // No account was saved, or in another format.
  }
  return accountForToken(token);
}

export async function clearCachedAccount(): Promise<void> {
  cached = null;
  await stored.write(null);
}
