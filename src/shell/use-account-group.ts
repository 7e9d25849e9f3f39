import { useCallback, useEffect, useState } from 'react';
import { getMyGroups } from '@/api/groups';

/**
 * The first group of a signed-in account; null while unknown and for an account without one. It is
 * asked for again when the connection comes back.
 */
export function useAccountGroup(accountId: string | null, isOffline: boolean) {
  const [known, setKnown] = useState<{ accountId: string; groupId: string | null } | null>(null);
  const [readings, setReadings] = useState(0);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new reading is asked for by its count, or by the connection
  useEffect(() => {
    if (!accountId) return;
    let current = true;
    getMyGroups().then(
      (groups) => {
        if (current) setKnown({ accountId, groupId: groups[0]?.id ?? null });
      },
      () => undefined,
    );
    return () => {
      current = false;
    };
  }, [accountId, isOffline, readings]);

  const refreshGroups = useCallback(() => setReadings((count) => count + 1), []);
  const groupId = known?.accountId === accountId ? known.groupId : null;
  return { groupId, refreshGroups };
}
