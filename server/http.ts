import type { Context } from 'hono';
import type { ContentfulStatusCode } from 'hono/utils/http-status';
import type { z } from 'zod';
import type { Account } from './database/accounts';
import type { Data } from './database/database';

export type Server = {
  data: Data;
  now: () => Date;
  /** The last code for each e-mail address. No e-mail is sent. */
  mail: Map<string, string>;
};

export type Env = { Variables: { account: Account; sessionId: string } };

/** Thrown by a route to answer with this status and error code. */
export class HttpError extends Error {
  constructor(
    readonly status: ContentfulStatusCode,
    readonly code: string,
    readonly details: Record<string, unknown> | null = null,
  ) {
    super(code);
  }
}

function read<Schema extends z.ZodType>(schema: Schema, value: unknown): z.output<Schema> {
  const result = schema.safeParse(value);
  if (result.success) return result.data;
  const fields = result.error.issues.map(({ path }) => path.join('.'));
  throw new HttpError(400, 'invalid_request', { fields });
}

export async function readBody<Schema extends z.ZodType>(context: Context, schema: Schema) {
  return read(schema, await context.req.json().catch(() => undefined));
}

export function readQuery<Schema extends z.ZodType>(context: Context, schema: Schema) {
  return read(schema, context.req.query());
}

/** Sends a JSON response, and throws if the application's own schema would refuse it. */
export function respond<Schema extends z.ZodType>(
  context: Context,
  schema: Schema,
  value: z.input<Schema>,
) {
  schema.parse(value);
  return context.json(value);
}
