import { z } from 'zod';
import { contentHash } from '@/store/content-hash';
import { type AccountUser, accountUser } from './account-schemas';
import { storedSecret } from './stored-secret';

const KEPT_ACCOUNT_KEY = 'ovra.auth.account.v1';

const stored = storedSecret(KEPT_ACCOUNT_KEY);
const record = z.object({ fingerprint: z.string(), user: accountUser });

/** The copy in memory decides; secure storage follows it. */
let known: { token: string; user: AccountUser } | null = null;

/** Who is signed in with this token, as far as the server has said. */
export function accountOf(token: string): AccountUser | null {
  return known?.token === token ? known.user : null;
}

/** Whose account a token stands for, so that a start without a network still opens their record. */
export async function keepAccount(token: string, user: AccountUser): Promise<void> {
  known = { token, user };
  await stored.write(JSON.stringify({ fingerprint: contentHash(token), user }));
}

/** Null when the last account known came with another token than the one that is being read. */
export async function readKeptAccount(
  reading: Promise<string | null>,
): Promise<AccountUser | null> {
  // Side by side: a phone takes its time to decipher each.
  const [token, text] = await Promise.all([reading, stored.read()]);
  if (!token) return null;
  try {
    const kept = record.parse(JSON.parse(text ?? 'null'));
    if (kept.fingerprint === contentHash(token)) known ??= { token, user: kept.user };
  } catch {
    // Nobody was kept, or not in a form that this version reads.
  }
  return accountOf(token);
}

export async function forgetAccount(): Promise<void> {
  known = null;
  await stored.write(null);
}
