/*
 * Sign-in routes for the native flow of two providers. The start route answers with what
 * startProviderSignIn returns; the finish route redeems the client's proof for an account and
 * answers with a new session.
 */
import { Hono } from 'hono';
import { z } from 'zod';
import { authSession } from '@/api/account-schemas';
import {
  authMethodsAnswer,
  deviceDescriptor,
  facebookStart,
  googleStart,
} from '@/api/sign-in-schemas';
import { answer, Refusal, readBody, type Server } from './http';
import { redeemProof, startProviderSignIn } from './provider-sign-in';
import { startSession } from './sessions';

const finishBody = z.object({ proof: z.string(), device: deviceDescriptor });

export function signInRoutes(server: Server) {
  const routes = new Hono();

  routes.get('/methods', (context) =>
    answer(context, authMethodsAnswer, { methods: [{ provider: 'google', enabled: true }] }),
  );

  for (const [provider, startAnswer] of [
    ['google', googleStart],
    ['facebook', facebookStart],
  ] as const) {
    routes.post(`/${provider}/native/start`, (context) =>
      answer(context, startAnswer, startProviderSignIn(server, provider)),
    );
    routes.post(`/${provider}/native/finish`, async (context) => {
      const { proof, device } = await readBody(context, finishBody);
      // Redemption has to succeed before startSession runs, because the session needs the account.
      // The provider comes from the route, so a client cannot name another one in the body.
      const account = redeemProof(server, provider, proof);
      if (!account) throw new Refusal(400, 'sign_in_not_completed');
      return answer(context, authSession, startSession(server, account, provider, device));
    });
  }

  return routes;
}
