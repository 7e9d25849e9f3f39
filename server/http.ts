import type { Context } from 'hono';
import type { ContentfulStatusCode } from 'hono/utils/http-status';
import type { z } from 'zod';
import type { Account } from './database/accounts';
import type { Data } from './database/database';

export type Server = {
  data: Data;
  now: () => Date;
  /** The last code sent to each address. No letter leaves this machine. */
  mail: Map<string, string>;
};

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

function read<Schema extends z.ZodType>(schema: Schema, value: unknown): z.output<Schema> {
  const result = schema.safeParse(value);
  if (result.success) return result.data;
  const fields = result.error.issues.map(({ path }) => path.join('.'));
  throw new Refusal(400, 'invalid_request', { fields });
}

export async function readBody<Schema extends z.ZodType>(context: Context, schema: Schema) {
  return read(schema, await context.req.json().catch(() => undefined));
}

export function readQuery<Schema extends z.ZodType>(context: Context, schema: Schema) {
  return read(schema, context.req.query());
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
