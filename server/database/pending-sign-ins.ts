/*
 * Keeps sign-ins that are under way, one row each. beginSignIn adds a row without an account,
 * isSignInOpen tells whether one still waits, chooseAccount fills in the account, and redeemProof
 * trades the proof for it and removes the row.
 */
import type { Server } from '@server/http';
import { z } from 'zod';
import { MINUTE_MS } from '@/platform/time-units';
import { type Account, findAccount, type LoginMethod } from './accounts';
import { hashSecret, newSecret } from './sessions';

const SIGN_IN_MINUTES = 10;

/** `state` identifies the sign-in in the browser. The caller keeps `proof` and redeems it later. */
export function beginSignIn({ data, now }: Server, method: LoginMethod) {
  const state = newSecret();
  const proof = newSecret();
  // Expired rows are cleared whenever a new sign-in begins. Comparing the texts works because
  // toISOString gives them all the same UTC format, which sorts by time.
  data.run('DELETE FROM pending_sign_in WHERE expires_at < ?', now().toISOString());
  data.run(
    'INSERT INTO pending_sign_in (state, method, proof_hash, expires_at) VALUES (?, ?, ?, ?)',
    state,
    method,
    hashSecret(proof),
    new Date(now().getTime() + SIGN_IN_MINUTES * MINUTE_MS).toISOString(),
  );
  return { state, proof };
}

export function isSignInOpen({ data, now }: Server, method: LoginMethod, state: string): boolean {
  const open = data.first(
    z.object({ state: z.string() }),
    `SELECT state FROM pending_sign_in
     WHERE state = ? AND method = ? AND account_id IS NULL AND expires_at > ?`,
    state,
    method,
    now().toISOString(),
  );
  return open !== null;
}

export function chooseAccount({ data }: Server, state: string, accountId: string): void {
  // An unknown state changes nothing and raises no error. Expiry is checked later, by redeemProof.
  data.run('UPDATE pending_sign_in SET account_id = ? WHERE state = ?', accountId, state);
}

/** The account that was chosen for this proof, which can be redeemed once. */
export function redeemProof(server: Server, method: LoginMethod, proof: string): Account | null {
  // One statement both checks and removes the row, so a second attempt finds nothing. A wrong
  // method or a missing account leaves the row in place.
  const chosen = server.data.first(
    z.object({ account_id: z.string() }),
    `DELETE FROM pending_sign_in
     WHERE proof_hash = ? AND method = ? AND account_id IS NOT NULL AND expires_at > ?
     RETURNING account_id`,
    hashSecret(proof),
    method,
    server.now().toISOString(),
  );
  return chosen && findAccount(server, chosen.account_id);
}
