import { useEffect, useReducer, useState } from 'react';
import { getMyGroups } from '@/api/groups';
import { useSession } from '@/auth/use-session';
import { onReturn } from '@/platform/app-state/on-return';
import { logFailure } from '@/platform/log-failure';
import { useLatestTask } from '@/screen/use-latest-task';

/**
 * Id of the account's first group; empty while unknown, and for an account without groups. Read
 * again when the connection is back, with each new `groupsVersion`, and on each return until there is
 * a group: it may be joined on another phone.
 */
export function useAccountGroup(ownerId: string | null, groupsVersion: number): string {
  const { offline } = useSession();
  const [groupId, setGroupId] = useState('');
  const [returns, countReturn] = useReducer((count: number) => count + 1, 0);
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
        if (!signal.aborted) logFailure("reading the account's groups")(reason);
      },
    );
  }, [ownerId, startTask, offline, groupsVersion, returns]);
  const isAwaited = ownerId !== null && groupId === '';
  useEffect(() => (isAwaited ? onReturn(countReturn) : undefined), [isAwaited]);

  return groupId;
}
