import { findOrCreateAccount } from '@server/database/accounts';
import { beginSignIn, chooseAccount } from '@server/database/pending-sign-ins';
import { HttpError, readBody, readQuery, type Server } from '@server/http';
import { Hono } from 'hono';
import { createMiddleware } from 'hono/factory';
import type { ContentfulStatusCode } from 'hono/utils/http-status';
import { z } from 'zod';

const mockResponse = z.strictObject({
  /** Path of the call, such as "/me/groups". */
  path: z.string().startsWith('/'),
  method: z.enum(['GET', 'POST', 'PUT', 'PATCH', 'DELETE']).optional(),
  /** Number of calls it applies to. Without it, all until it is deleted. */
  times: z.int().positive().optional(),
  delayMs: z.int().min(0).max(120_000).default(0),
  /** Without a status, the real response follows after the delay. */
  status: z
    .int()
    .min(200)
    .max(599)
    .transform((status) => status as ContentfulStatusCode)
    .optional(),
  code: z.string().optional(),
  details: z.record(z.string(), z.unknown()).optional(),
  /** Replaces the error body with `code` and `details`. */
  body: z.unknown().optional(),
  /** Never responds, or never ends the body. */
  hangs: z.enum(['before-answer', 'in-body']).optional(),
});

/** For tests and for trying things out: mock responses, and the codes that would come by e-mail. */
export function createMockResponses(server: Server, apiPath: string) {
  let mocks: z.output<typeof mockResponse>[] = [];

  const middleware = createMiddleware(async (context, next) => {
    const path = context.req.path.slice(apiPath.length);
    const mock = mocks.find(
      (each) => each.path === path && (each.method ?? context.req.method) === context.req.method,
    );
    if (!mock) return next();
    if (mock.times !== undefined) {
      mock.times -= 1;
      if (mock.times === 0) mocks = mocks.filter((each) => each !== mock);
    }

    await new Promise((resolve) => setTimeout(resolve, mock.delayMs));
    const { status, code, details, body, hangs } = mock;
    if (hangs === 'before-answer') {
      await new Promise((resolve) => context.req.raw.signal.addEventListener('abort', resolve));
    }
    if (hangs === 'in-body') {
      const start = new TextEncoder().encode('{');
      return new Response(new ReadableStream({ start: (stream) => stream.enqueue(start) }));
    }
    if (!status) return next();
    return context.json(body ?? { error: { code, details } }, status);
  });

  const routes = new Hono();

  routes.post('/answers', async (context) => {
    mocks.push(await readBody(context, mockResponse));
    return context.body(null, 204);
  });

  routes.delete('/answers', (context) => {
    mocks = [];
    return context.body(null, 204);
  });

  const person = z.object({ email: z.email().toLowerCase() });

  routes.get('/email-code', (context) => {
    const code = server.mail.get(readQuery(context, person).email);
    if (!code) throw new HttpError(404, 'no_mail');
    return context.json({ code });
  });

  // The code of a sign-in link, and the access token of Facebook's own application.
  for (const [path, method] of [
    ['/login-link', 'link'],
    ['/facebook-token', 'facebook'],
  ] as const) {
    routes.post(path, async (context) => {
      const { email } = await readBody(context, person);
      const { state, proof } = beginSignIn(server, method);
      chooseAccount(server, state, findOrCreateAccount(server, email, email).id);
      return context.json({ code: proof });
    });
  }

  return { middleware, routes };
}
