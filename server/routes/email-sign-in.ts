/*
 * Signs a user in by an e-mailed six-digit code or by a password, and both ways end in
 * startSession. The code way takes two calls that share one email_code row per address: the
 * request stores the hash of the code, its expiry and the attempts left, and puts the plain code
 * in server.mail; the verification checks that row, deletes it and finds or creates the account.
 * The password way never touches that row and creates no account.
 */
import { randomInt } from 'node:crypto';
import { findAccountByEmail, findOrCreateAccount } from '@server/database/accounts';
import { hashPassword, matchesHash } from '@server/database/passwords';
import { startSession } from '@server/database/sessions';
import { HttpError, readBody, respond, type Server } from '@server/http';
import { Hono } from 'hono';
import { z } from 'zod';
import { authSession } from '@/api/account-schemas';
import { deviceDescriptor, emailCodeTicket } from '@/api/sign-in-schemas';

const CODE_SECONDS = 600;
const RESEND_SECONDS = 60;
const ATTEMPTS = 5;

const address = z.email().max(200).toLowerCase();
const codeBody = z.object({ email: address, code: z.string(), device: deviceDescriptor });
const passwordBody = z.object({ email: address, password: z.string(), device: deviceDescriptor });

const codeRow = z.object({ code: z.string(), attempts_left: z.number(), expires_at: z.string() });

/** Sign-in by a code that comes in an e-mail, or by a password. */
export function emailSignInRoutes(server: Server) {
  const { data, now } = server;
  const routes = new Hono();

  routes.post('/email/request', async (context) => {
    const { email } = await readBody(context, z.object({ email: address }));
    const sent = data.first(codeRow, 'SELECT * FROM email_code WHERE email = ?', email);
    // The time of sending is not stored but derived from the expiry: a code that expires at
    // 12:10:00 was sent at 12:00:00, so requests before 12:01:00 get 429. Without a row the parse
    // gives NaN, the comparison is false and the request goes through.
    const sentAt = Date.parse(sent?.expires_at ?? '') - CODE_SECONDS * 1000;
    if (now().getTime() < sentAt + RESEND_SECONDS * 1000) throw new HttpError(429, 'sent_just_now');
    // The upper bound is exclusive, so the number is 0 to 999999; 42 becomes "000042".
    const code = String(randomInt(1_000_000)).padStart(6, '0');
    data.run(
      'INSERT OR REPLACE INTO email_code (email, code, attempts_left, expires_at) VALUES (?, ?, ?, ?)',
      email,
      hashPassword(code),
      ATTEMPTS,
      new Date(now().getTime() + CODE_SECONDS * 1000).toISOString(),
    );
    server.mail.set(email, code);
    return respond(context, emailCodeTicket, {
      expiresInSeconds: CODE_SECONDS,
      resendAfterSeconds: RESEND_SECONDS,
    });
  });

  routes.post('/email/verify', async (context) => {
    const { email, code, device } = await readBody(context, codeBody);
    const sent = data.first(codeRow, 'SELECT * FROM email_code WHERE email = ?', email);
    // Both sides come from toISOString, so comparing them as text compares them in time. A code
    // counts as expired at the very instant of its expiry.
    if (!sent || sent.expires_at <= now().toISOString()) throw new HttpError(400, 'code_expired');
    // Comes before the comparison of hashes: after five wrong codes the row stands at 0, and even
    // the right code is refused.
    if (sent.attempts_left === 0) throw new HttpError(429, 'too_many_attempts');
    if (!matchesHash(code, sent.code)) {
      data.run('UPDATE email_code SET attempts_left = attempts_left - 1 WHERE email = ?', email);
      throw new HttpError(400, 'wrong_code');
    }
    // Deleted before the session starts, so that a code works only once.
    data.run('DELETE FROM email_code WHERE email = ?', email);
    const account = findOrCreateAccount(server, email, email.split('@')[0] ?? email);
    return respond(context, authSession, startSession(server, account, 'email', device));
  });

  routes.post('/password/login', async (context) => {
    const { email, password, device } = await readBody(context, passwordBody);
    const account = findAccountByEmail(server, email);
    // An unknown address, an account without a password and a wrong password all give the same
    // answer.
    if (!account?.password || !matchesHash(password, account.password)) {
      throw new HttpError(401, 'wrong_password');
    }
    return respond(context, authSession, startSession(server, account, 'password', device));
  });

  return routes;
}
