import { useEffect } from 'react';
import { onSignInRefused } from '@/api/request';
import type { SessionContextValue } from '@/auth/use-session';
import { deletion } from '@/settings/deletion';

/** An account may be deleted from anywhere: on this phone its record goes with it. */
export function useAccountDeletions({ accountConfirmed, user }: SessionContextValue) {
  useEffect(() => onSignInRefused(deletion.noteRefusal), []);

  const confirmedId = accountConfirmed ? user?.id : undefined;
  useEffect(() => {
    if (confirmedId) void deletion.keepAccount(confirmedId);
  }, [confirmedId]);
}
