/*
 * Tells the application who is signed in: the account, its login methods and the session that made
 * the request. The account and the session id come from the context, so a middleware has to set
 * both before this route runs.
 */
import { Hono } from 'hono';
import { z } from 'zod';
import { meResult } from '@/api/account-schemas';
import { describeAccount } from './accounts';
import { answer, type Env, type Server } from './http';
import { listSessions } from './sessions';

const methodRow = z.object({
  method: z.string(),
  created_at: z.string(),
  last_used_at: z.string(),
});

export function meRoutes(server: Server) {
  const routes = new Hono<Env>();

  routes.get('/', (context) => {
    const { account, sessionId } = context.var;
    const methods = server.data.all(
      methodRow,
      'SELECT * FROM login_method WHERE account_id = ? ORDER BY last_used_at DESC',
      account.id,
    );
    // Picks the request's own session from the account's list. Without a match `session` stays
    // undefined, and no session details are built.
    const session = listSessions(server, account.id).find(({ id }) => id === sessionId);
    // The rows read here have neither an id nor an address, so the method's name doubles as its id
    // and each method shows the account's address.
    return answer(context, meResult, {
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

  return routes;
}
