import { useState } from 'react';
import { getGroupGoal } from '@/api/groups';
import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { groupGoal } from '@/store/demo';
import { memoizeForAMinute } from './memoize-for-a-minute';

export type SharedGoal = { kind: 'none' } | { kind: 'unset' } | SetGoal;
export type SetGoal = { kind: 'set'; target: number; achieved: number };

/**
 * The group's goal of this week. Requested again on a new day and after the owner's progress was
 * uploaded; the previous goal stays visible meanwhile.
 */
export function useGroupGoal(): SharedGoal {
  const { session, version, today, progressSync } = useApp();
  const { groupId, isDemo } = session;
  const hasGroup = !isDemo && groupId !== '';
  const [request] = useState(() => memoizeForAMinute((id: string) => getGroupGoal(id)));
  const { data, error } = useAsyncData(
    async () => (hasGroup ? request(groupId, today, progressSync) : null),
    [groupId],
    [version, today, progressSync],
  );

  if (isDemo) return { kind: 'set', ...groupGoal() };
  if (!data || error) return { kind: 'none' };
  const { target, achieved } = data;
  if (!target || target <= 0 || achieved === null) return { kind: 'unset' };
  return { kind: 'set', target, achieved };
}
