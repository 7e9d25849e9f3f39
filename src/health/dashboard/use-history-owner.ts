import { useCallback, useMemo, useRef } from 'react';
import { useSession } from '@/auth/use-session';
import { useApp } from '@/shell/use-app';
import { type HistoryReader, stepHistoryOwner } from '../step-history';

export function useHistoryReader(): HistoryReader {
  const { ready, session, profile } = useApp();
  const { status, user } = useSession();
  const { ownerId } = session;
  const accountOwnerId = user?.id;
  const profileOwnerId = profile?.ownerId;
  return useMemo(
    () => ({ ready, status, ownerId, accountOwnerId, profileOwnerId }),
    [ready, status, ownerId, accountOwnerId, profileOwnerId],
  );
}

/** The owner whose steps may be shown, and a function that names them at any later time. */
export function useHistoryOwner() {
  const ownerId = stepHistoryOwner(useHistoryReader());
  const latest = useRef(ownerId);
  latest.current = ownerId;
  const currentOwner = useCallback(() => latest.current, []);
  return { ownerId, currentOwner };
}
