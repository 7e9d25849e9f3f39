import { he } from '@/i18n/he';

export type ApiErrorKind =
  | 'offline'
  | 'timeout'
  | 'cancelled'
  | 'unauthorized'
  | 'forbidden'
  | 'notFound'
  | 'conflict'
  | 'rateLimited'
  | 'server'
  | 'client'
  | 'invalidRequest'
  | 'invalidResponse';

const messages: Partial<Record<string, string>> = he.auth.errors;

export function messageForErrorKind(kind: ApiErrorKind): string {
  return messages[kind] || he.auth.errors.unknown;
}

type ApiErrorExtras = {
  status?: number | null;
  code?: string | null;
  details?: Record<string, unknown> | null;
  requestId?: string | null;
};

/** The only error type of server calls. Its message can be shown to the user. */
export class ApiError extends Error {
  override readonly name = 'ApiError';
  readonly kind: ApiErrorKind;
  readonly status: number | null;
  readonly code: string | null;
  readonly details: Record<string, unknown> | null;
  readonly requestId: string | null;

  constructor(kind: ApiErrorKind, message?: string, extras: ApiErrorExtras = {}) {
    super(message ?? messageForErrorKind(kind));
    this.kind = kind;
    this.status = extras.status ?? null;
    this.code = extras.code ?? null;
    this.details = extras.details ?? null;
    this.requestId = extras.requestId ?? null;
  }

  get isNetworkIssue(): boolean {
    return this.kind === 'offline' || this.kind === 'timeout';
  }

  get isUnauthorized(): boolean {
    return this.kind === 'unauthorized';
  }
}

export function isApiError(value: unknown): value is ApiError {
  return value instanceof ApiError;
}

/** Gives any caught value a message that can be shown. */
export function toApiError(value: unknown): ApiError {
  return isApiError(value) ? value : new ApiError('client', he.auth.errors.unknown);
}
