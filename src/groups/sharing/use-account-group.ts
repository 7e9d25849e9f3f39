import { useEffect, useState } from 'react';
import { getMyGroups } from '@/api/groups';
import { useSession } from '@/auth/use-session';
import type { OwnerScope } from '@/screen/owner-scope';
import { DEMO_GROUP_ID } from '@/store/demo';

/**
 * The account's first group; empty while unknown and for an account without one. It is asked for
 * again when the connection comes back.
 */
export function useAccountGroup({ isDemo, ready }: Pick<OwnerScope, 'isDemo' | 'ready'>) {
  const { offline } = useSession();
  const [groupId, setGroupId] = useState(isDemo ? DEMO_GROUP_ID : '');
  const [readings, setReadings] = useState(0);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new reading is asked for by its count, or by the connection
  useEffect(() => {
    if (isDemo || !ready) return;
    let current = true;
    getMyGroups().then(
      (groups) => {
        if (current) setGroupId(groups[0]?.id ?? '');
      },
      () => undefined,
    );
    return () => {
      current = false;
    };
  }, [isDemo, ready, offline, readings]);

  return { groupId, readGroup: () => setReadings((count) => count + 1) };
}
