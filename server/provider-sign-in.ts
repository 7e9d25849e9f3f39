/*
 * Keeps a sign-in with an outside provider as a row in `provider_sign_in` until it is redeemed.
 * `startProviderSignIn` creates the row, `isSignInOpen` tells whether an account may still be
 * chosen, `chooseAccount` stores the choice, and `redeemProof` trades the proof for the account.
 * The page knows the row by its `state`, the starter of the sign-in by its `proof`.
 */
import { z } from 'zod';
import type { SignInProvider } from '@/api/sign-in-schemas';
import { type Account, findAccount } from './accounts';
import type { Server } from './http';
import { fingerprint, newSecret } from './sessions';

const MINUTES_TO_CHOOSE = 10;

const providerPage = {
  google: 'https://accounts.google.com/o/oauth2/v2/auth',
  facebook: 'https://www.facebook.com/v23.0/dialog/oauth',
} satisfies Record<SignInProvider, string>;

/**
 * The address is the provider's, as it would be outside. Here nobody can get there: the browser
 * opens our own consent page with the address's `state`.
 */
export function startProviderSignIn({ data, now }: Server, provider: SignInProvider) {
  const state = newSecret();
  // The proof goes back to the caller and is not part of the address; the table holds only its
  // fingerprint.
  const proof = newSecret();
  // Both sides are ISO strings in UTC, so comparing them as text also compares them in time.
  data.run('DELETE FROM provider_sign_in WHERE expires_at < ?', now().toISOString());
  data.run(
    'INSERT INTO provider_sign_in (state, provider, proof_hash, expires_at) VALUES (?, ?, ?, ?)',
    state,
    provider,
    fingerprint(proof),
    new Date(now().getTime() + MINUTES_TO_CHOOSE * 60_000).toISOString(),
  );
  const authorizationUrl = new URL(providerPage[provider]);
  authorizationUrl.search = new URLSearchParams({
    client_id: 'ovra-local',
    redirect_uri: `https://localhost/api/app/v1/auth/${provider}/callback`,
    response_type: 'code',
    scope: 'openid email profile',
    state,
  }).toString();
  return { authorizationUrl: authorizationUrl.href, proof };
}

export function isSignInOpen({ data, now }: Server, provider: string, state: string): boolean {
  // A row stops being open as soon as an account is chosen, even before it expires.
  const open = data.first(
    z.object({ state: z.string() }),
    `SELECT state FROM provider_sign_in
     WHERE state = ? AND provider = ? AND account_id IS NULL AND expires_at > ?`,
    state,
    provider,
    now().toISOString(),
  );
  return open !== null;
}

export function chooseAccount({ data }: Server, state: string, accountId: string): void {
  data.run('UPDATE provider_sign_in SET account_id = ? WHERE state = ?', accountId, state);
}

/** The account that was chosen for this proof. A proof works once. */
export function redeemProof(
  server: Server,
  provider: SignInProvider,
  proof: string,
): Account | null {
  // Finding and deleting are one statement, so a second call with the same proof finds no row. A
  // proof that comes before the choice deletes nothing and can be used later.
  const chosen = server.data.first(
    z.object({ account_id: z.string() }),
    `DELETE FROM provider_sign_in
     WHERE proof_hash = ? AND provider = ? AND account_id IS NOT NULL AND expires_at > ?
     RETURNING account_id`,
    fingerprint(proof),
    provider,
    server.now().toISOString(),
  );
  return chosen && findAccount(server, chosen.account_id);
}
