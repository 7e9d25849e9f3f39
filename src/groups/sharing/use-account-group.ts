import { useEffect, useReducer, useState } from 'react';
import { getMyGroups } from '@/api/groups';
import { useSession } from '@/auth/use-session';
import { logFailure } from '@/platform/log-failure';
import { useLatestTask } from '@/screen/use-latest-task';

/**
 * Id of the account's first group; empty while unknown, and for an account without groups. Read
 * again when the connection is back.
 */
export function useAccountGroup(accountOwnerId: string | null) {
  const { offline } = useSession();
  const [groupId, setGroupId] = useState('');
  const [readCount, readGroup] = useReducer((count: number) => count + 1, 0);
  const startTask = useLatestTask();

  // biome-ignore lint/correctness/useExhaustiveDependencies: `readCount` and `offline` trigger another read
  useEffect(() => {
    if (!accountOwnerId) return;
    const signal = startTask();
    getMyGroups({ signal }).then(
      ([first]) => {
        if (!signal.aborted) setGroupId(first?.id ?? '');
      },
      (reason: unknown) => {
        if (!signal.aborted) logFailure("reading the account's groups")(reason);
      },
    );
  }, [accountOwnerId, startTask, offline, readCount]);

  return { groupId, readGroup };
}
