import { getConnInfo } from '@hono/node-server/conninfo';
import { bodyLimit } from 'hono/body-limit';
import { createMiddleware } from 'hono/factory';
import { findAccount } from './database/accounts';
import { findSession } from './database/sessions';
import { type Env, Refusal, type Server } from './http';

const HERE = /^(localhost|127\.0\.0\.1|\[::1\])$/;

/**
 * Only pages and programs of this machine are answered. The name that was asked for counts too:
 * a foreign page can point a name of its own at this machine.
 */
export const onlyThisMachine = createMiddleware(async (context, next) => {
  const caller = getConnInfo(context).remote.address ?? '';
  const isLocal = /^(::ffff:)?127\.|^::1$/.test(caller);
  const url = new URL(context.req.url);
  const origin = context.req.header('origin');
  const isOwnPage = !origin || URL.parse(origin)?.host === url.host;
  if (!isLocal || !HERE.test(url.hostname) || !isOwnPage) throw new Refusal(403, 'not_from_here');
  await next();
});

/** What is told to one person stays in no browser for the next. */
export const notCached = createMiddleware(async (context, next) => {
  context.header('Cache-Control', 'no-store');
  await next();
});

const upTo = (maxSize: number) =>
  bodyLimit({
    maxSize,
    onError: () => {
      throw new Refusal(413, 'too_large', { reasonKey: 'ai.error.inputTooLarge' });
    },
  });

/** A year of days is the longest that comes in words and numbers. */
const textOnly = upTo(256 * 1024);
const withPictures = upTo(8 * 1024 * 1024);

const BRINGS_PICTURES = /\/(display-profile|meal-photos|ai\/meal-estimate|ai\/lab-extract)$/;

export const limitedSize = createMiddleware((context, next) =>
  (BRINGS_PICTURES.test(context.req.path) ? withPictures : textOnly)(context, next),
);

/** Also where nobody reads the body. */
export const onlyJson = createMiddleware(async (context, next) => {
  if (await context.req.text()) {
    await context.req.json().catch(() => {
      throw new Refusal(400, 'not_json');
    });
  }
  await next();
});

const otherOwner = () =>
  new Refusal(409, 'owner_mismatch', { reasonKey: 'ai.error.ownerMismatch' });

/** Lets only a signed-in person through, and only as the one they believe to be. */
export function signedIn(server: Server) {
  return createMiddleware<Env>(async (context, next) => {
    const token = /^Bearer (\S+)$/.exec(context.req.header('authorization') ?? '')?.[1];
    const session = token ? findSession(server, token) : null;
    const account = session && findAccount(server, session.account_id);
    if (!account) throw new Refusal(401, 'signed_out');
    const owner = context.req.header('x-ovra-owner');
    if (owner !== undefined && owner !== account.id) throw otherOwner();
    context.set('account', account);
    context.set('sessionId', session.id);
    await next();
  });
}

/** For writes that must not land on another account: they name the one that they are for. */
export const ownerStated = createMiddleware<Env>(async (context, next) => {
  if (!context.req.header('x-ovra-owner')) throw otherOwner();
  await next();
});

/** For what leaves this server for an outside service: only with the consent to that very use. */
export function consentGiven(header: string, version: string) {
  return createMiddleware<Env>(async (context, next) => {
    if (context.req.header(header) !== version) {
      throw new Refusal(403, 'consent_required', { reasonKey: 'ai.error.consentRequired' });
    }
    await next();
  });
}
