import { getConnInfo } from '@hono/node-server/conninfo';
import { bodyLimit } from 'hono/body-limit';
import { createMiddleware } from 'hono/factory';
import { findAccount } from './database/accounts';
import { findSession } from './database/sessions';
import { type Env, HttpError, type Server } from './http';

const LOCAL_HOST = /^(localhost|127\.0\.0\.1|\[::1\])$/;

/**
 * Answers only requests from this machine. The host name is checked as well, since a foreign page
 * can point a domain of its own at this machine.
 */
export const localOnly = createMiddleware(async (context, next) => {
  const caller = getConnInfo(context).remote.address ?? '';
  const isLocal = /^(::ffff:)?127\.|^::1$/.test(caller);
  const url = new URL(context.req.url);
  const origin = context.req.header('origin');
  const isOwnPage = !origin || URL.parse(origin)?.host === url.host;
  if (!isLocal || !LOCAL_HOST.test(url.hostname) || !isOwnPage) {
    throw new HttpError(403, 'not_from_here');
  }
  await next();
});

/** Keeps responses out of the browser's cache, which the next account would share. */
export const noStore = createMiddleware(async (context, next) => {
  context.header('Cache-Control', 'no-store');
  await next();
});

const maxBodySize = (maxSize: number) =>
  bodyLimit({
    maxSize,
    onError: () => {
      throw new HttpError(413, 'too_large', { reasonKey: 'ai.error.inputTooLarge' });
    },
  });

/** Enough for a year of progress, the largest body without pictures. */
const limitText = maxBodySize(256 * 1024);
const limitPictures = maxBodySize(8 * 1024 * 1024);

const ACCEPTS_PICTURES = /\/(display-profile|meal-photos|ai\/meal-estimate|ai\/lab-extract)$/;

export const limitBodySize = createMiddleware((context, next) =>
  (ACCEPTS_PICTURES.test(context.req.path) ? limitPictures : limitText)(context, next),
);

/** Refuses an invalid JSON body, also for routes that ignore it. */
export const requireJson = createMiddleware(async (context, next) => {
  if (await context.req.text()) {
    await context.req.json().catch(() => {
      throw new HttpError(400, 'not_json');
    });
  }
  await next();
});

const ownerMismatch = () =>
  new HttpError(409, 'owner_mismatch', { reasonKey: 'ai.error.ownerMismatch' });

/** Requires a valid token. If the request names an owner, it must be the account of the token. */
export function requireSession(server: Server) {
  return createMiddleware<Env>(async (context, next) => {
    const token = /^Bearer (\S+)$/.exec(context.req.header('authorization') ?? '')?.[1];
    const session = token ? findSession(server, token) : null;
    const account = session && findAccount(server, session.account_id);
    if (!account) throw new HttpError(401, 'signed_out');
    const owner = context.req.header('x-ovra-owner');
    if (owner !== undefined && owner !== account.id) throw ownerMismatch();
    context.set('account', account);
    context.set('sessionId', session.id);
    await next();
  });
}

/** Requires the owner header, for writes that must not reach another account. */
export const requireOwner = createMiddleware<Env>(async (context, next) => {
  if (!context.req.header('x-ovra-owner')) throw ownerMismatch();
  await next();
});

/** Requires the consent to this use of an outside service. */
export function requireConsent(header: string, version: string) {
  return createMiddleware<Env>(async (context, next) => {
    if (context.req.header(header) !== version) {
      throw new HttpError(403, 'consent_required', { reasonKey: 'ai.error.consentRequired' });
    }
    await next();
  });
}
