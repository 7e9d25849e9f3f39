import { useMemo } from 'react';
import type { SessionContextValue } from '@/auth/use-session';
import { DEMO_GROUP_ID, DEMO_OWNER_ID } from '@/store/demo';
import type { OwnerIdentity } from './use-app';

/** Without an account, the screens belong to an example owner. */
export function useOwnerIdentity(
  { status, user }: Pick<SessionContextValue, 'status' | 'user'>,
  groupId: string | null,
): OwnerIdentity {
  const accountId = status === 'signedIn' && user ? user.id : null;
  return useMemo(
    () =>
      accountId === null
        ? { ownerId: DEMO_OWNER_ID, groupId: DEMO_GROUP_ID, isDemo: true }
        : { ownerId: accountId, groupId: groupId ?? '', isDemo: false },
    [accountId, groupId],
  );
}
