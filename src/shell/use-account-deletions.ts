import { useEffect } from 'react';
import type { SessionContextValue } from '@/auth/use-session';
import { deletion } from '@/settings/deletion';

/** Ends what is left of a deletion once its account is open again, with or without the server. */
export function useAccountDeletions({ accountConfirmed, error, user }: SessionContextValue) {
  const openId = accountConfirmed || error ? user?.id : undefined;
  useEffect(() => {
    if (openId) void deletion.keepAccount(openId, accountConfirmed);
  }, [openId, accountConfirmed]);
}
