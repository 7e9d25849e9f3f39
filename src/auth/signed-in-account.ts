import { accountOf } from '@/api/kept-account';
import { currentToken } from '@/api/token-store';

/** What ends work for an account when another one has come. */
export const ACCOUNT_TRANSITION = 'Account transition';

/** Whose account calls are made with now, on any screen and on none. */
export function signedInAccountId(): string | null {
  const token = currentToken();
  return (token && accountOf(token)?.id) ?? null;
}

/** Whoever has only signed out is not replaced yet. */
export const isReplaced = (ownerId: string) =>
  currentToken() !== null && signedInAccountId() !== ownerId;
