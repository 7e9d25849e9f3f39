import { useEffect, useState } from 'react';
import { getMyGroups } from '@/api/groups';
import { useSession } from '@/auth/use-session';
import { logFailure } from '@/platform/log-failure';
import { useLatestTask } from '@/screen/use-latest-task';

/**
 * Id of the account's first group; empty while unknown, and for an account without groups. Read
 * again when the connection is back, and with each new `groupsVersion`.
 */
export function useAccountGroup(ownerId: string | null, groupsVersion: number): string {
  const { offline } = useSession();
  const [groupId, setGroupId] = useState('');
  const startTask = useLatestTask();

  // biome-ignore lint/correctness/useExhaustiveDependencies: `groupsVersion` and `offline` trigger another read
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
  }, [ownerId, startTask, offline, groupsVersion]);

  return groupId;
}
