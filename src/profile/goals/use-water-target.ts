import { useState } from 'react';
import { useApp } from '@/screen/use-app';
import { clearManualGoal, setManualGoal } from '@/store/goals';
import { DEFAULT_CONTAINERS } from '@/store/settings';
import type { GoalVersionRow } from '@/store/tables/profile';

/**
 * How much the person wants to drink, counted in their own cups. What cannot be written leaves the
 * target as it was, which is what the screen goes on showing.
 */
export function useWaterTarget(goals: readonly GoalVersionRow[]) {
  const { store, session, settings } = useApp();
  const [writes, setWrites] = useState(0);
  const { ownerId } = session;
  const cupMl = settings.containers[0]?.volumeMl ?? DEFAULT_CONTAINERS[0].volumeMl;
  const known = goals.find(({ domain, value }) => domain === 'water' && value !== null);
  const targetMl = known?.value ?? null;

  // No press is lost while another is written: the last one counts, and the store keeps their order.
  const write = (work: Promise<void>) => {
    setWrites((count) => count + 1);
    work.catch(() => undefined).then(() => setWrites((count) => count - 1));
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
