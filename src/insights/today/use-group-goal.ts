import { getGroupGoal } from '@/api/groups';
import { useApp } from '@/shell/use-app';
import { useAsyncData } from '@/shell/use-async-data';
import { groupGoal } from '@/store/demo';

export type SharedGoal = { kind: 'none' } | { kind: 'unset' } | SetGoal;
export type SetGoal = { kind: 'set'; target: number; achieved: number };

/** What the group wants to reach this week. */
export function useGroupGoal(): SharedGoal {
  const { session, version } = useApp();
  const { groupId, isDemo } = session;
  const asks = !isDemo && groupId !== '';

  const { data } = useAsyncData(
    async () => (asks ? getGroupGoal(groupId).catch(() => null) : null),
    [groupId],
    [version],
  );

  if (isDemo) return { kind: 'set', ...groupGoal() };
  if (!asks || !data) return { kind: 'none' };
  const { target, achieved } = data;
  if (!target || target <= 0 || achieved === null) return { kind: 'unset' };
  return { kind: 'set', target, achieved };
}
