import { useState } from 'react';
import { logFailure } from '@/platform/log-failure';
import { useApp } from '@/screen/use-app';
import { clearManualGoal, setManualGoal } from '@/store/goals';
import { DEFAULT_CONTAINERS } from '@/store/settings';
import type { GoalVersionRow } from '@/store/tables/profile';

/**
 * The daily water target, chosen in cups of the owner's size. After a failed write the screen goes
 * on showing the old target.
 */
export function useWaterTarget(goals: readonly GoalVersionRow[]) {
  const { store, session, settings } = useApp();
  const [writes, setWrites] = useState(0);
  const { ownerId } = session;
  const cupMl = settings.containers[0]?.volumeMl ?? DEFAULT_CONTAINERS[0].volumeMl;
  const known = goals.find(({ domain, value }) => domain === 'water' && value !== null);
  const targetMl = known?.value ?? null;

  // Not a `useAction`, which ignores presses during a write: here the last press counts.
  const write = (work: Promise<void>) => {
    setWrites((count) => count + 1);
    work.catch(logFailure('saving the water target')).then(() => setWrites((count) => count - 1));
  };
  return {
    targetMl,
    cups: targetMl === null ? null : Math.round(targetMl / cupMl),
    isWriting: writes > 0,
    choose: (cups: number) =>
      write(setManualGoal(store, { ownerId, domain: 'water', value: cups * cupMl, unit: 'ml' })),
    clear: () => write(clearManualGoal(store, { ownerId, domain: 'water' })),
  };
}
