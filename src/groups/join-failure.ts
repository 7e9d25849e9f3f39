import { type ApiError, isApiError } from '@/api/api-error';
import { he } from '@/i18n/he';

export type JoinFailure =
  | 'invalidFormat'
  | 'notFound'
  | 'expired'
  | 'exhausted'
  | 'groupFull'
  | 'alreadyMember'
  | 'offline'
  | 'unknown';

const { errors } = he.groups;

const messages: Record<JoinFailure, string> = {
  invalidFormat: errors.codeCharacters,
  notFound: errors.codeNotFound,
  expired: errors.codeExpired,
  exhausted: errors.codeExhausted,
  groupFull: errors.groupFull,
  alreadyMember: errors.alreadyMember,
  offline: he.auth.errors.offline,
  unknown: errors.joinFailed,
};

export function messageForJoinFailure(failure: JoinFailure): string {
  return messages[failure];
}

/** Matched in order against the server's error code: "already_used" means `alreadyMember`. */
const FAILURES_BY_CODE: readonly [RegExp, JoinFailure][] = [
  [/already|member_exists/, 'alreadyMember'],
  [/full|capacity|max_members/, 'groupFull'],
  [/expired/, 'expired'],
  [/exhausted|used|max_uses|redeemed/, 'exhausted'],
  [/not_?found|invalid|unknown_code/, 'notFound'],
];

function failureOfStatus({ kind, status }: ApiError): JoinFailure {
  if (kind === 'notFound') return 'notFound';
  if (kind === 'client') return status === 410 ? 'expired' : 'notFound';
  return 'unknown';
}

export function classifyJoinError(error: unknown): JoinFailure {
  if (!isApiError(error)) return 'unknown';
  if (error.isNetworkIssue) return 'offline';
  const code = error.code?.toLowerCase() ?? '';
  const known = FAILURES_BY_CODE.find(([pattern]) => pattern.test(code));
  return known ? known[1] : failureOfStatus(error);
}
