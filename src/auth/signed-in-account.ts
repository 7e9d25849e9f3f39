import { accountForToken } from '@/api/account-cache';
import { currentToken } from '@/api/token-store';

/** Message of the error that ends work for an account after another one has signed in. */
export const ACCOUNT_TRANSITION = 'Account transition';

/** The account that server calls are made for, outside of React as well. */
export function signedInAccountId(): string | null {
  const token = currentToken();
  return (token && accountForToken(token)?.id) ?? null;
}

/** Whether another account has signed in. False after a mere sign-out. */
export const isReplaced = (ownerId: string) =>
  currentToken() !== null && signedInAccountId() !== ownerId;
