import { useEffect } from 'react';
import type { SessionContextValue } from '@/auth/use-session';
import { deletion } from '@/settings/deletion';

/** Discards the note of an unfinished deletion when its account turns out to exist after all. */
export function useAccountDeletions({ accountConfirmed, user }: SessionContextValue) {
  // Each answer of the server brings a new `user`.
  useEffect(() => {
    if (user && accountConfirmed) void deletion.keepAccount(user.id);
  }, [user, accountConfirmed]);
}
