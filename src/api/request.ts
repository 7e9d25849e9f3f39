import { z } from 'zod';
import { logFailure } from '@/platform/log-failure';
import { accountForToken } from './account-cache';
import { ApiError, type ApiErrorKind } from './api-error';
import { type CallOptions, exchange } from './exchange';
import { clearTokenIfMatches, isCurrentToken, readToken } from './token-store';

export type { CallOptions };

/** For calls that create a session: the server has to wait for the sign-in provider. */
export const AUTH_TIMEOUT_MS = 30_000;

/** Every write names the account it is meant for. */
export type OwnedCallOptions = CallOptions & { expectedOwnerId: string };

/** `isCurrent` is checked right before sending; false cancels the call. */
export type GuardedCallOptions = OwnedCallOptions & { isCurrent?: () => boolean };

type CommonOptions<Schema extends z.ZodType> = CallOptions & {
  schema: Schema;
  /** False for calls that never send the token. */
  auth?: boolean;
  /** Replaces the stored token, for calls on behalf of an account that has just signed out. */
  token?: string;
  expectedOwnerId?: string;
  extraHeaders?: Record<string, string>;
  /** Cancels the call if another token is stored. */
  expectedToken?: string;
  /** Called right before sending; false cancels the call. */
  beforeDispatch?: () => boolean;
  expectedStatus?: number;
};

type Read = { method?: 'GET'; body?: undefined };

type Write = { method: 'POST' | 'PUT' | 'PATCH' | 'DELETE'; body?: unknown } & (
  | { expectedOwnerId: string }
  | { token: string }
  | { auth: false }
);

type RequestOptions<Schema extends z.ZodType> = CommonOptions<Schema> & (Read | Write);

/**
 * "no-store" keeps responses out of Android's HTTP cache, where they would outlive a sign-out and
 * the deletion of the account.
 */
const DEFAULT_HEADERS = { Accept: 'application/json', 'Cache-Control': 'no-store' };

const unauthorizedListeners = new Set<() => void>();

/** Calls the listener when the server refuses the stored token. Returns a function to remove it. */
export function onUnauthorized(listener: () => void): () => void {
  unauthorizedListeners.add(listener);
  return () => {
    unauthorizedListeners.delete(listener);
  };
}

/** Used by tests only. */
export function removeUnauthorizedListeners(): void {
  unauthorizedListeners.clear();
}

export function emitUnauthorized(): void {
  for (const listener of [...unauthorizedListeners]) {
    try {
      listener();
    } catch (reason) {
      // The remaining listeners still have to run.
      logFailure('handling a refused token')(reason);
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
  const headers: Record<string, string> = { ...DEFAULT_HEADERS, ...options.extraHeaders };

  const token = auth ? (options.token ?? (await readToken())) : null;
  if (auth && expectedToken !== undefined && expectedToken !== token) {
    throw new ApiError('cancelled');
  }
  if (expectedOwnerId !== undefined) {
    // There must be no `await` between this check and sending: the account could change.
    const account = token !== null && isCurrentToken(token) ? accountForToken(token) : null;
    if (account?.id !== expectedOwnerId) throw new ApiError('cancelled');
    Object.assign(headers, ownerHeader(expectedOwnerId));
  }
  if (token) headers.Authorization = `Bearer ${token}`;
  if (body !== undefined) headers['Content-Type'] = 'application/json';

  const sent = { method, headers, body: body === undefined ? undefined : JSON.stringify(body) };
  const { status, content } = await exchange(path, sent, options);

  if (status < 200 || status > 299) {
    const error = toResponseError(status, content);
    if (error.isUnauthorized && token) await clearTokenIfMatches(token, emitUnauthorized);
    throw error;
  }
  if (expectedStatus !== undefined && status !== expectedStatus) {
    throw new ApiError('invalidResponse');
  }
  const result = schema.safeParse(unwrap(content));
  if (!result.success) throw new ApiError('invalidResponse', undefined, { status });
  return result.data;
}

/** The server may wrap a response in an object with the key `data`. */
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

const apiErrorBody = z.object({
  code: z.string().nullish(),
  details: z.record(z.string(), z.unknown()).nullish(),
  requestId: z.string().nullish(),
});
const wrappedError = z.object({ error: z.looseObject({}) }).transform(({ error }) => error);

function toResponseError(status: number, content: unknown): ApiError {
  const kind = kindOfStatus[status] ?? (status >= 500 ? 'server' : 'client');
  const inner = wrappedError.safeParse(content);
  const fields = apiErrorBody.safeParse(inner.success ? inner.data : content);
  return new ApiError(kind, undefined, { status, ...fields.data });
}
