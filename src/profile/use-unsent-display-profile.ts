import { useEffect } from 'react';
import { onReconnect } from '@/api/connection';
import { useSession } from '@/auth/use-session';
import { nowAndOnReturn } from '@/platform/app-state/on-return';
import { logFailure } from '@/platform/log-failure';
import type { OwnerScope } from '@/screen/owner-scope';
import { sendUnsentDisplayProfile } from './unsent-display-profile';

/** Sends a pending display profile at the start, on each return and after each reconnection. */
export function useUnsentDisplayProfile({ store, accountOwnerId }: OwnerScope) {
  const { offline } = useSession();
  // biome-ignore lint/correctness/useExhaustiveDependencies: `offline` triggers another attempt
  useEffect(() => {
    if (!accountOwnerId) return;
    const send = () =>
      void sendUnsentDisplayProfile(store, accountOwnerId).catch(
        logFailure('sending the display profile'),
      );

    const stops = [nowAndOnReturn(send), onReconnect(send)];
    return () => {
      for (const stop of stops) stop();
    };
  }, [store, accountOwnerId, offline]);
}
