import { z } from 'zod';
import { ApiError, type ApiErrorKind } from './api-error';
import { type CallOptions, exchange } from './exchange';
import { accountOf } from './kept-account';
import { clearTokenIfMatches, isStoredToken, readToken } from './token-store';

export type { CallOptions };

/** For the calls that create a session: the server then waits for a provider itself. */
export const AUTH_TIMEOUT_MS = 30_000;

/** A call that changes something names the account it was made for. */
export type OwnedCallOptions = CallOptions & { expectedOwnerId: string };

/** `isCurrent` is asked once more right before sending: false gives the call up. */
export type GuardedCallOptions = OwnedCallOptions & { isCurrent?: () => boolean };

type AnyRequest<Schema extends z.ZodType> = CallOptions & {
  schema: Schema;
  /** False for calls that never send the token. */
  auth?: boolean;
  /** Instead of the stored one, for what is said in the name of an account that has left. */
  token?: string;
  expectedOwnerId?: string;
  extraHeaders?: Record<string, string>;
  /** The call is for this token's account only. */
  expectedToken?: string;
  /** Asked at the last moment before sending; false gives the call up. */
  beforeDispatch?: () => boolean;
  expectedStatus?: number;
};

type Question = { method?: 'GET'; body?: undefined };

type Change = { method: 'POST' | 'PUT' | 'PATCH' | 'DELETE'; body?: unknown } & (
  | { expectedOwnerId: string }
  | { token: string }
  | { auth: false }
);

type RequestOptions<Schema extends z.ZodType> = AnyRequest<Schema> & (Question | Change);

/**
 * A phone keeps the answers to all questions in a folder of its own, for whoever signs in next and
 * after everything was deleted, unless it is told not to.
 */
const ALWAYS_SENT = { Accept: 'application/json', 'Cache-Control': 'no-store' };

const unauthorizedListeners = new Set<() => void>();

/** Tells when a call has shown that the stored token no longer works. Returns the way to stop. */
export function onUnauthorized(listener: () => void): () => void {
  unauthorizedListeners.add(listener);
  return () => {
    unauthorizedListeners.delete(listener);
  };
}

/** Nobody is told any more. */
export function stopTellingUnauthorized(): void {
  unauthorizedListeners.clear();
}

export function emitUnauthorized(): void {
  for (const listener of [...unauthorizedListeners]) {
    try {
      listener();
    } catch {
      // The others must still hear of it.
    }
  }
}

/** The header that lets the server refuse a write meant for another account. */
export function ownerHeader(ownerId: string): Record<string, string> {
  return { 'X-OVRA-Owner': ownerId };
}

export async function request<Schema extends z.ZodType>(
  path: string,
  options: RequestOptions<Schema>,
): Promise<z.output<Schema>> {
  const { schema, method = 'GET', body, auth = true, expectedToken, expectedStatus } = options;
  const { expectedOwnerId } = options;
  const headers: Record<string, string> = { ...ALWAYS_SENT, ...options.extraHeaders };

  const token = auth ? (options.token ?? (await readToken())) : null;
  if (auth && expectedToken !== undefined && expectedToken !== token) {
    throw new ApiError('cancelled');
  }
  if (expectedOwnerId !== undefined) {
    // Nothing is awaited from here to the sending: who is signed in now is whom it reaches.
    const isSignedIn = token !== null && isStoredToken(token);
    if (!isSignedIn || accountOf(token)?.id !== expectedOwnerId) throw new ApiError('cancelled');
    Object.assign(headers, ownerHeader(expectedOwnerId));
  }
  if (token) headers.Authorization = `Bearer ${token}`;
  if (body !== undefined) headers['Content-Type'] = 'application/json';

  const sent = { method, headers, body: body === undefined ? undefined : JSON.stringify(body) };
  const { status, content } = await exchange(path, sent, options);

  if (status < 200 || status > 299) {
    const error = errorOfAnswer(status, content);
    if (error.isUnauthorized && token) await clearTokenIfMatches(token, emitUnauthorized);
    throw error;
  }
  if (expectedStatus !== undefined && status !== expectedStatus) {
    throw new ApiError('invalidResponse');
  }
  const answer = schema.safeParse(unwrap(content));
  if (!answer.success) throw new ApiError('invalidResponse', undefined, { status });
  return answer.data;
}

/** The server may put its answer into a member named `data`. */
export function unwrap(content: unknown): unknown {
  const isRecord = typeof content === 'object' && content !== null && !Array.isArray(content);
  return isRecord && 'data' in content ? content.data : content;
}

const kindOfStatus: Partial<Record<number, ApiErrorKind>> = {
  401: 'unauthorized',
  403: 'forbidden',
  404: 'notFound',
  409: 'conflict',
  429: 'rateLimited',
};

const errorFields = z.object({
  code: z.string().nullish(),
  details: z.record(z.string(), z.unknown()).nullish(),
  requestId: z.string().nullish(),
});
const wrappedError = z.object({ error: z.looseObject({}) }).transform(({ error }) => error);

function errorOfAnswer(status: number, content: unknown): ApiError {
  const kind = kindOfStatus[status] ?? (status >= 500 ? 'server' : 'client');
  const inner = wrappedError.safeParse(content);
  const fields = errorFields.safeParse(inner.success ? inner.data : content);
  return new ApiError(kind, undefined, { status, ...fields.data });
}
