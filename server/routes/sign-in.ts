/*
 * Routes that sign an account in and out. A start route opens a pending sign-in and answers with a
 * provider address that carries its state; the matching finish route reads the request body and
 * passes a proof to the shared finish helper, which redeems it and starts a session. Native
 * clients get the proof in the start answer and send it back, while the web flow keeps it in a
 * cookie. The /facebook and /link/redeem routes have no start step here and redeem a value from
 * the body instead.
 */
import type { LoginMethod } from '@server/database/accounts';
import { beginSignIn, redeemProof } from '@server/database/pending-sign-ins';
import { endSession, startSession } from '@server/database/sessions';
import { requireSession } from '@server/guard';
import { type Env, HttpError, readBody, respond, type Server } from '@server/http';
import { Hono } from 'hono';
import { getCookie, setCookie } from 'hono/cookie';
import { z } from 'zod';
import { authSession } from '@/api/account-schemas';
import {
  authMethodsAnswer,
  deviceDescriptor,
  facebookStart,
  facebookWebStart,
  googleStart,
  type SignInProvider,
} from '@/api/sign-in-schemas';

const providerPage = {
  google: 'https://accounts.google.com/o/oauth2/v2/auth',
  facebook: 'https://www.facebook.com/v23.0/dialog/oauth',
} satisfies Record<SignInProvider, string>;

/**
 * The provider's real address, which the application checks. The browser opens the local sign-in
 * page instead, with the same `state`.
 */
function providerAddress(provider: SignInProvider, state: string): string {
  const query = new URLSearchParams({
    client_id: 'ovra-local',
    redirect_uri: `https://localhost/api/app/v1/auth/${provider}/callback`,
    response_type: 'code',
    scope: 'openid email profile',
    state,
  });
  // Interpolation serialises the parameters with form encoding, so the scope becomes
  // openid+email+profile and the redirect address is percent-encoded.
  return `${providerPage[provider]}?${query}`;
}

/** Cookie for the proof in a browser, not readable by scripts. */
const PROOF_COOKIE = 'ovra_sign_in';

const proofBody = z.object({ proof: z.string(), device: deviceDescriptor });
const webBody = z.object({ device: deviceDescriptor });
const accessTokenBody = z.object({ accessToken: z.string(), device: deviceDescriptor });
const linkBody = z.object({ code: z.string(), device: deviceDescriptor });

export function signInRoutes(server: Server) {
  const routes = new Hono<Env>();

  // Redeems before starting the session, so a proof that yields no account ends in a 400 and no
  // session is created. The same method goes to both calls.
  const finish = (
    method: LoginMethod,
    proof: string,
    device: z.output<typeof deviceDescriptor>,
  ) => {
    const account = redeemProof(server, method, proof);
    if (!account) throw new HttpError(400, 'sign_in_not_completed');
    return startSession(server, account, method, device);
  };

  routes.get('/methods', (context) =>
    respond(context, authMethodsAnswer, { methods: [{ provider: 'google', enabled: true }] }),
  );

  // The const assertion keeps the provider names as literal types and pairs each one with its own
  // answer schema.
  for (const [provider, startAnswer] of [
    ['google', googleStart],
    ['facebook', facebookStart],
  ] as const) {
    routes.post(`/${provider}/native/start`, (context) => {
      const { state, proof } = beginSignIn(server, provider);
      const authorizationUrl = providerAddress(provider, state);
      return respond(context, startAnswer, { authorizationUrl, proof });
    });
    routes.post(`/${provider}/native/finish`, async (context) => {
      const { proof, device } = await readBody(context, proofBody);
      return respond(context, authSession, finish(provider, proof, device));
    });
  }

  routes.post('/facebook/web/start', (context) => {
    const { state, proof } = beginSignIn(server, 'facebook');
    // The proof travels only in this cookie, since the answer below holds just the address. The
    // path limits it to requests under /api, which has to include the finish route.
    setCookie(context, PROOF_COOKIE, proof, { httpOnly: true, sameSite: 'Strict', path: '/api' });
    const authorizationUrl = providerAddress('facebook', state);
    return respond(context, facebookWebStart, { authorizationUrl });
  });
  routes.post('/facebook/web/finish', async (context) => {
    const { device } = await readBody(context, webBody);
    // The body holds only the device, so start and finish have to run in the same browser.
    const proof = getCookie(context, PROOF_COOKIE) ?? '';
    return respond(context, authSession, finish('facebook', proof, device));
  });

  routes.post('/facebook', async (context) => {
    // The access token takes the place of the proof and is redeemed under the same method as the
    // other Facebook routes.
    const { accessToken, device } = await readBody(context, accessTokenBody);
    return respond(context, authSession, finish('facebook', accessToken, device));
  });

  routes.post('/link/redeem', async (context) => {
    const { code, device } = await readBody(context, linkBody);
    return respond(context, authSession, finish('link', code, device));
  });

  // The guard runs before the handler, which takes the session to end from the context and not
  // from the request.
  routes.post('/logout', requireSession(server), (context) => {
    endSession(server, context.var.sessionId);
    return context.body(null, 204);
  });

  return routes;
}
