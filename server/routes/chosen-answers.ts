import { accountOf } from '@server/database/accounts';
import { beginSignIn, chooseAccount } from '@server/database/pending-sign-ins';
import { Refusal, readBody, readQuery, type Server } from '@server/http';
import { Hono } from 'hono';
import { createMiddleware } from 'hono/factory';
import type { ContentfulStatusCode } from 'hono/utils/http-status';
import { z } from 'zod';

const plannedAnswer = z.strictObject({
  /** As the application names it: "/me/groups". */
  path: z.string().startsWith('/'),
  method: z.enum(['GET', 'POST', 'PUT', 'PATCH', 'DELETE']).optional(),
  /** How many answers it holds for; without it, all until it is taken back. */
  times: z.int().positive().optional(),
  delayMs: z.int().min(0).max(120_000).default(0),
  /** Without a status the real answer follows after the delay. */
  status: z
    .int()
    .min(200)
    .max(599)
    .transform((status) => status as ContentfulStatusCode)
    .optional(),
  code: z.string().optional(),
  details: z.record(z.string(), z.unknown()).optional(),
  /** A whole answer instead of an error with `code` and `details`. */
  body: z.unknown().optional(),
  /** Neither status nor body ever come, or the body never ends. */
  hangs: z.enum(['before-answer', 'in-body']).optional(),
});

/** For tests and for trying things out: chosen answers, and what would come by e-mail. */
export function createChosenAnswers(server: Server, apiPath: string) {
  let planned: z.output<typeof plannedAnswer>[] = [];

  const play = createMiddleware(async (context, next) => {
    const path = context.req.path.slice(apiPath.length);
    const plan = planned.find(
      (each) => each.path === path && (each.method ?? context.req.method) === context.req.method,
    );
    if (!plan) return next();
    if (plan.times !== undefined) {
      plan.times -= 1;
      if (plan.times === 0) planned = planned.filter((each) => each !== plan);
    }

    await new Promise((resolve) => setTimeout(resolve, plan.delayMs));
    const { status, code, details, body, hangs } = plan;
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
    planned.push(await readBody(context, plannedAnswer));
    return context.body(null, 204);
  });

  routes.delete('/answers', (context) => {
    planned = [];
    return context.body(null, 204);
  });

  const person = z.object({ email: z.email().toLowerCase() });

  routes.get('/email-code', (context) => {
    const code = server.mail.get(readQuery(context, person).email);
    if (!code) throw new Refusal(404, 'no_mail');
    return context.json({ code });
  });

  // What a letter with a link would hand over, and what Facebook's own application would.
  for (const [path, method] of [
    ['/login-link', 'link'],
    ['/facebook-token', 'facebook'],
  ] as const) {
    routes.post(path, async (context) => {
      const { email } = await readBody(context, person);
      const { state, proof } = beginSignIn(server, method);
      chooseAccount(server, state, accountOf(server, email, email).id);
      return context.json({ code: proof });
    });
  }

  return { play, routes };
}
