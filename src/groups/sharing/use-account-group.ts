import { useEffect, useReducer, useState } from 'react';
import { getMyGroups } from '@/api/groups';
import { useSession } from '@/auth/use-session';
import { onReturn } from '@/platform/app-state/on-return';
import { logFailure } from '@/platform/log-failure';
import { useLatestTask } from '@/screen/use-latest-task';

/**
 * Id of the account's first group; empty while unknown, and for an account without groups. Read
 * again when the connection is back, with each new `groupsVersion`, and on return after a failure.
 */
export function useAccountGroup(ownerId: string | null, groupsVersion: number): string {
  const { offline } = useSession();
  const [groupId, setGroupId] = useState('');
  const [retries, retry] = useReducer((count: number) => count + 1, 0);
  const startTask = useLatestTask();

  // biome-ignore lint/correctness/useExhaustiveDependencies: the last three trigger another read
  useEffect(() => {
    if (!ownerId) return;
    const signal = startTask();
    getMyGroups({ signal }).then(
      ([first]) => {
        if (!signal.aborted) setGroupId(first?.id ?? '');
      },
      (reason: unknown) => {
        if (signal.aborted) return;
        logFailure("reading the account's groups")(reason);
        signal.addEventListener('abort', onReturn(retry));
      },
    );
  }, [ownerId, startTask, offline, groupsVersion, retries]);

  return groupId;
}
