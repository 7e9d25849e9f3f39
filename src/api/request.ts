import { z } from 'zod';
import { clearTokenIfMatches, readToken } from '@/auth/token-store';
import { buildSettings } from '@/platform/build-settings';
import { ApiError, type ApiErrorKind } from './api-error';

export const DEFAULT_TIMEOUT_MS = 15_000;

/** For the calls that create a session: the server then waits for a provider itself. */
export const AUTH_TIMEOUT_MS = 30_000;

/** What callers may choose for any call. */
export type CallOptions = { signal?: AbortSignal; timeoutMs?: number };

type RequestOptions<Schema extends z.ZodType> = CallOptions & {
  schema: Schema;
  method?: 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE';
  body?: unknown;
  /** False for calls that never send the token. */
  auth?: boolean;
  extraHeaders?: Record<string, string>;
  /** The call is for this token's account only. */
  expectedToken?: string;
  /** Asked at the last moment before sending; false gives the call up. */
  beforeDispatch?: () => boolean;
  expectedStatus?: number;
};

const unauthorizedListeners = new Set<() => void>();

/** Tells when a call has shown that the stored token no longer works. Returns the way to stop. */
export function onUnauthorized(listener: () => void): () => void {
  unauthorizedListeners.add(listener);
  return () => {
    unauthorizedListeners.delete(listener);
  };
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
  const headers: Record<string, string> = { Accept: 'application/json', ...options.extraHeaders };

  const token = auth ? await readToken() : null;
  if (auth && expectedToken !== undefined && expectedToken !== token) {
    throw new ApiError('cancelled');
  }
  if (token) headers.Authorization = `Bearer ${token}`;
  if (body !== undefined) headers['Content-Type'] = 'application/json';

  const { status, content } = await exchange(path, options, {
    method,
    headers,
    body: body === undefined ? undefined : JSON.stringify(body),
  });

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

/** The whole answer, body included, unless the time runs out or the caller gives up first. */
function exchange(
  path: string,
  { signal, timeoutMs = DEFAULT_TIMEOUT_MS, beforeDispatch }: RequestOptions<z.ZodType>,
  init: RequestInit,
): Promise<{ status: number; content: unknown }> {
  return new Promise((resolve, reject) => {
    if (signal?.aborted || beforeDispatch?.() === false) throw new ApiError('cancelled');
    const control = new AbortController();
    // Not every platform ends the reading of a body when its request is aborted.
    const stop = (kind: ApiErrorKind) => {
      reject(new ApiError(kind));
      control.abort();
    };
    const cancel = () => stop('cancelled');
    const timer = setTimeout(() => stop('timeout'), timeoutMs);
    signal?.addEventListener('abort', cancel);
    fetch(buildSettings.apiBaseUrl() + path, { ...init, signal: control.signal })
      .then(
        async (response) => ({ status: response.status, content: await readContent(response) }),
        () => Promise.reject(new ApiError('offline')),
      )
      .then(resolve, reject)
      .finally(() => {
        clearTimeout(timer);
        signal?.removeEventListener('abort', cancel);
      });
  });
}

/** Undefined when there is no readable JSON, null when there is nothing to read. */
async function readContent(response: Response): Promise<unknown> {
  if (response.status === 204) return null;
  try {
    const text = await response.text();
    return text.trim() === '' ? null : JSON.parse(text);
  } catch {
    return undefined;
  }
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
