import { useEffect } from 'react';
import type { SessionContextValue } from '@/auth/use-session';
import { deletion } from '@/settings/deletion';

/** Discards the note of an unfinished deletion when its account turns out to exist after all. */
export function useAccountDeletions({ accountConfirmed, error, user }: SessionContextValue) {
  const openId = accountConfirmed || error ? user?.id : undefined;
  useEffect(() => {
    if (openId) void deletion.keepAccount(openId, accountConfirmed);
  }, [openId, accountConfirmed]);
}
