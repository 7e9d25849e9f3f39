/*
 * Starts, finds, lists and ends the sessions of accounts. The token leaves the server once, in the
 * answer of startSession; afterwards findSession hashes what it is given and looks for that hash.
 * Expired sessions are passed over by the queries, not deleted.
 */
import { createHash, randomBytes, randomUUID } from 'node:crypto';
import type { Server } from '@server/http';
import { z } from 'zod';
import type { authSession } from '@/api/account-schemas';
import type { DeviceDescriptor } from '@/api/sign-in-schemas';
import { DAY_MS } from '@/platform/time-units';
import { type Account, describeAccount, type LoginMethod } from './accounts';

const SESSION_DAYS = 180;

/** Secrets are stored only as hashes, so that a copy of the database is no way to sign in. */
export function hashSecret(secret: string): string {
  // There is no salt, because the same secret must give the same hash to be found by it. That
  // suits the long random texts of newSecret; passwords go through hashPassword.
  return createHash('sha256').update(secret).digest('hex');
}

/** A random text of 43 characters. */
export function newSecret(): string {
  // 32 bytes are 256 bits at 6 bits a character, and base64url adds no padding.
  return randomBytes(32).toString('base64url');
}

export function startSession(
  { data, now }: Server,
  account: Account,
  method: LoginMethod,
  device: DeviceDescriptor,
): z.input<typeof authSession> {
  const token = newSecret();
  const at = now().toISOString();
  const expiresAt = new Date(now().getTime() + SESSION_DAYS * DAY_MS).toISOString();
  // A method used before keeps its created_at, and only last_used_at moves on.
  data.run(
    `INSERT INTO login_method (account_id, method, created_at, last_used_at) VALUES (?, ?, ?, ?)
     ON CONFLICT DO UPDATE SET last_used_at = excluded.last_used_at`,
    account.id,
    method,
    at,
    at,
  );
  data.run(
    `INSERT INTO session
       (id, account_id, token_hash, platform, device_name, created_at, last_seen_at, expires_at)
     VALUES (?, ?, ?, ?, ?, ?, ?, ?)`,
    randomUUID(),
    account.id,
    hashSecret(token),
    device.platform,
    device.name,
    at,
    at,
    expiresAt,
  );
  return { token, expiresAt, user: describeAccount(account) };
}

const foundSession = z.object({ id: z.string(), account_id: z.string() });

export function findSession({ data, now }: Server, token: string) {
  const at = now().toISOString();
  const session = data.first(
    foundSession,
    'SELECT id, account_id FROM session WHERE token_hash = ? AND expires_at > ?',
    hashSecret(token),
    at,
  );
  // Use updates the time by which listSessions sorts, but doesn't extend the session: it ends 180
  // days after it started.
  if (session) data.run('UPDATE session SET last_seen_at = ? WHERE id = ?', at, session.id);
  return session;
}

/**
 * Zod drops columns not named here, so token_hash stays out of the list despite SELECT *.
 */
const sessionRow = z.object({
  id: z.string(),
  platform: z.string(),
  device_name: z.string().nullable(),
  created_at: z.string(),
  last_seen_at: z.string(),
  expires_at: z.string(),
});

export function listSessions({ data, now }: Server, accountId: string) {
  return data.all(
    sessionRow,
    'SELECT * FROM session WHERE account_id = ? AND expires_at > ? ORDER BY last_seen_at DESC',
    accountId,
    now().toISOString(),
  );
}

export function endSession({ data }: Server, sessionId: string): void {
  data.run('DELETE FROM session WHERE id = ?', sessionId);
}
