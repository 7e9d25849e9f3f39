import { useState } from 'react';
import { getGroupGoal } from '@/api/groups';
import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { useFocusCount } from '@/screen/use-focus-count';
import { groupGoal } from '@/store/demo';

export type SharedGoal = { kind: 'none' } | { kind: 'unset' } | SetGoal;
export type SetGoal = { kind: 'set'; target: number; achieved: number };

/** The group's goal of this week. */
export function useGroupGoal(): SharedGoal {
  const { session, progressSync } = useApp();
  // The server counts what was uploaded. After a failed upload the request would fail too, and the card
  // would vanish while somebody uses what is below it.
  const [uploaded, setUploaded] = useState(progressSync);
  if (uploaded !== progressSync && !progressSync?.error) setUploaded(progressSync);
  const { groupId, isDemo } = session;
  const hasGroup = !isDemo && groupId !== '';
  const { data, error } = useAsyncData(
    async () => (hasGroup ? getGroupGoal(groupId) : null),
    [groupId],
    { refreshOn: [uploaded, useFocusCount()] },
  );

  if (isDemo) return { kind: 'set', ...groupGoal() };
  if (!data || error) return { kind: 'none' };
  const { target, achieved } = data;
  if (!target || target <= 0 || achieved === null) return { kind: 'unset' };
  return { kind: 'set', target, achieved };
}
