import { useEffect, useReducer, useState } from 'react';
import { getMyGroups } from '@/api/groups';
import { useSession } from '@/auth/use-session';
import { useLatestTask } from '@/screen/use-latest-task';

/**
 * The account's first group; empty while unknown and for an account without one. It is asked for
 * again when the connection comes back.
 */
export function useAccountGroup(accountOwnerId: string | null) {
  const { offline } = useSession();
  const [groupId, setGroupId] = useState('');
  const [readings, readGroup] = useReducer((count: number) => count + 1, 0);
  const begin = useLatestTask();

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new reading is asked for by its count, or by the connection
  useEffect(() => {
    if (!accountOwnerId) return;
    const signal = begin();
    getMyGroups({ signal }).then(
      ([first]) => {
        if (!signal.aborted) setGroupId(first?.id ?? '');
      },
      () => undefined,
    );
  }, [accountOwnerId, begin, offline, readings]);

  return { groupId, readGroup };
}
