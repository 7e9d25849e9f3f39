import { isApiError } from '@/api/api-error';
import { he } from '@/i18n/he';

export const CODE_LENGTH = 6;
const DEFAULT_RESEND_SECONDS = 60;
const MAX_RESEND_SECONDS = 600;

const { errors } = he.auth;

export function normalizeEmail(text: string): string {
  return text.trim().toLowerCase();
}

export function isValidEmail(text: string): boolean {
  const email = normalizeEmail(text);
  return email.length <= 254 && /^[^\s@]+@[^\s@.]+(\.[^\s@.]+)+$/.test(email);
}

/** Removes the spaces and dashes of a pasted code. */
export function normalizeCode(text: string): string {
  return text.replace(/[^0-9]/g, '').slice(0, CODE_LENGTH);
}

export function isCompleteCode(text: string): boolean {
  return normalizeCode(text).length === CODE_LENGTH;
}

/** Seconds until another code can be requested. */
export function resendDelaySeconds(value: number | null): number {
  if (value === null || !Number.isFinite(value) || value < 0) return DEFAULT_RESEND_SECONDS;
  return Math.min(Math.round(value), MAX_RESEND_SECONDS);
}

type EmailCodeProblem = 'network' | 'expiredCode' | 'tooManyAttempts' | 'wrongCode' | 'other';

export function classifyCodeError(error: unknown): EmailCodeProblem {
  if (!isApiError(error)) return 'other';
  if (error.isNetworkIssue) return 'network';
  const code = error.code?.toLowerCase() ?? '';
  if (code.includes('expire')) return 'expiredCode';
  if (/too_many|attempt|lock/.test(code) || error.kind === 'rateLimited') return 'tooManyAttempts';
  const isRefusal = ['unauthorized', 'notFound', 'client'].includes(error.kind);
  return isRefusal ? 'wrongCode' : 'other';
}

export function messageForCodeError(error: unknown): string {
  const ownMessage = isApiError(error) ? error.message : errors.unknown;
  const messages: Record<EmailCodeProblem, string> = {
    network: ownMessage,
    expiredCode: errors.codeExpired,
    tooManyAttempts: errors.tooManyAttempts,
    wrongCode: errors.codeWrong,
    other: ownMessage,
  };
  return messages[classifyCodeError(error)];
}

export function messageForRequestError(error: unknown): string {
  if (!isApiError(error)) return errors.unknown;
  if (error.kind === 'rateLimited') return errors.tooManyAttempts;
  if (error.kind === 'client' || error.kind === 'invalidRequest') return errors.invalidEmail;
  return error.message;
}
