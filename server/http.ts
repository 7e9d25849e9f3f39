import type { Context } from 'hono';
import type { ContentfulStatusCode } from 'hono/utils/http-status';
import type { z } from 'zod';
import type { Account } from './accounts';
import type { Data } from './data';

export type Server = { data: Data; now: () => Date };

export type Env = { Variables: { account: Account; sessionId: string } };

/** Ends a call with an error answer. */
export class Refusal extends Error {
  constructor(
    readonly status: ContentfulStatusCode,
    readonly code: string,
    readonly details: Record<string, unknown> | null = null,
  ) {
    super(code);
  }
}

export async function readBody<Body extends z.ZodType>(
  context: Context,
  schema: Body,
): Promise<z.output<Body>> {
  const body = await context.req.json().catch(() => undefined);
  const read = schema.safeParse(body);
  if (!read.success) {
    throw new Refusal(400, 'invalid_body', { fields: read.error.issues.map(({ path }) => path) });
  }
  return read.data;
}

/** Holds an answer to what the application will accept. */
export function answer<Schema extends z.ZodType>(
  context: Context,
  schema: Schema,
  value: z.input<Schema>,
) {
  schema.parse(value);
  return context.json(value);
}
