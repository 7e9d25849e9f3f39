/*
 * Serves the signed-in person's own account: profile, open sessions, password change and deletion.
 * Each handler takes `account` and `sessionId` from the context, which must be filled before these
 * routes run. Answers go through `respond` together with the schema that the application shares.
 */
import { deleteAccount, describeAccount } from '@server/database/accounts';
import { hashPassword, matchesHash } from '@server/database/passwords';
import { listSessions } from '@server/database/sessions';
import { requireOwner } from '@server/guard';
import { type Env, HttpError, readBody, respond, type Server } from '@server/http';
import { Hono } from 'hono';
import { z } from 'zod';
import { deviceSessions, meResult, passwordChange } from '@/api/account-schemas';

const methodRow = z.object({
  method: z.string(),
  created_at: z.string(),
  last_used_at: z.string(),
});

/**
 * The current password may be empty, as an account without a password has none to give. The limits
 * apply to the new one only.
 */
const passwordBody = z.object({
  currentPassword: z.string(),
  newPassword: z.string().min(8).max(200),
});

export function accountRoutes(server: Server) {
  const routes = new Hono<Env>();

  routes.get('/me', (context) => {
    const { account, sessionId } = context.var;
    const methods = server.data.all(
      methodRow,
      'SELECT * FROM login_method WHERE account_id = ? ORDER BY last_used_at DESC',
      account.id,
    );
    // Undefined if the list does not contain the session; the answer then carries no session
    // details.
    const session = listSessions(server, account.id).find(({ id }) => id === sessionId);
    return respond(context, meResult, {
      user: describeAccount(account),
      loginMethods: methods.map((method) => ({
        method: method.method,
        id: method.method,
        email: account.email,
        createdAt: method.created_at,
        lastUsedAt: method.last_used_at,
      })),
      session: session && {
        sessionId: session.id,
        platform: session.platform,
        expiresAt: session.expires_at,
        createdAt: session.created_at,
        lastSeenAt: session.last_seen_at,
      },
    });
  });

  routes.get('/me/sessions', (context) => {
    const { account, sessionId } = context.var;
    return respond(context, deviceSessions, {
      sessions: listSessions(server, account.id).map((session) => ({
        id: session.id,
        deviceName: session.device_name,
        platform: session.platform,
        createdAt: session.created_at,
        lastSeenAt: session.last_seen_at,
        current: session.id === sessionId,
      })),
    });
  });

  routes.post('/me/password', async (context) => {
    const { account, sessionId } = context.var;
    const { currentPassword, newPassword } = await readBody(context, passwordBody);
    // An account without a password skips the check, so this route also sets the first one.
    if (account.password && !matchesHash(currentPassword, account.password)) {
      throw new HttpError(403, 'wrong_password');
    }
    // Both changes happen or neither does. Otherwise a failure between them could leave the new
    // password in place with the old sessions still open. The session making the request is kept.
    server.data.transaction(() => {
      const hashed = hashPassword(newPassword);
      server.data.run('UPDATE account SET password = ? WHERE id = ?', hashed, account.id);
      // Ends all other sessions, which may have been opened with the old password.
      server.data.run(
        'DELETE FROM session WHERE account_id = ? AND id <> ?',
        account.id,
        sessionId,
      );
    });
    return respond(context, passwordChange, { changed: true });
  });

  // `requireOwner` runs before the handler, so its refusal comes before anything is deleted.
  routes.delete('/account', requireOwner, async (context) => {
    // The result is not needed: reading the body is itself the check that the exact word of
    // confirmation was sent.
    await readBody(context, z.object({ confirmation: z.literal('delete-account') }));
    deleteAccount(server, context.var.account.id);
    return context.body(null, 204);
  });

  return routes;
}
