import { useEffect } from 'react';
import { onReconnect } from '@/api/connection';
import { useSession } from '@/auth/use-session';
import { nowAndOnReturn } from '@/platform/app-state/on-return';
import type { OwnerScope } from '@/screen/owner-scope';
import { sendUnsentDisplayProfile } from './unsent-display-profile';

/** Tries at the start, when the connection is back, and whenever the person comes back. */
export function useUnsentDisplayProfile({ store, accountOwnerId }: OwnerScope) {
  const { offline } = useSession();
  // biome-ignore lint/correctness/useExhaustiveDependencies: a connection that is back is tried
  useEffect(() => {
    if (!accountOwnerId) return;
    const send = () => void sendUnsentDisplayProfile(store, accountOwnerId).catch(() => undefined);
    const stops = [nowAndOnReturn(send), onReconnect(send)];
    return () => {
      for (const stop of stops) stop();
    };
  }, [store, accountOwnerId, offline]);
}
