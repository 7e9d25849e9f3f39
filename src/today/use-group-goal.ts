import { useState } from 'react';
import { getGroupGoal } from '@/api/groups';
import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { groupGoal } from '@/store/demo';
import { memoizeForAMinute } from './memoize-for-a-minute';

export type SharedGoal = { kind: 'none' } | { kind: 'unset' } | SetGoal;
export type SetGoal = { kind: 'set'; target: number; achieved: number };

/**
 * What the group wants to reach this week. The known goal stays while the next one is read: on
 * another day, which may begin a week, and after an upload of the owner's own days.
 */
export function useGroupGoal(): SharedGoal {
  const { session, version, today, progressSync } = useApp();
  const { groupId, isDemo } = session;
  const asks = !isDemo && groupId !== '';
  const [ask] = useState(() => memoizeForAMinute((id: string) => getGroupGoal(id)));
  const { data, error } = useAsyncData(
    async () => (asks ? ask(groupId, today, progressSync) : null),
    [groupId],
    [version, today, progressSync],
  );

  if (isDemo) return { kind: 'set', ...groupGoal() };
  if (!data || error) return { kind: 'none' };
  const { target, achieved } = data;
  if (!target || target <= 0 || achieved === null) return { kind: 'unset' };
  return { kind: 'set', target, achieved };
}
