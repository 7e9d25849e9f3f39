import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { getActiveGoals } from '@/store/goals';
import { getDailySteps } from '@/store/health-samples';
import { getHydration } from '@/store/hydration';
import type { GoalVersionRow } from '@/store/tables/profile';

export type GoalsToday = {
  goals: readonly GoalVersionRow[];
  /** Null: not measured, or not read. */
  steps: number | null;
  drunkMl: number | null;
};

export function useGoalsToday() {
  const { store, session, today, timeZone, version } = useApp();
  const { ownerId } = session;
  return useAsyncData<GoalsToday>(
    async () => {
      const [goals, steps, hydration] = await Promise.all([
        getActiveGoals(store, ownerId),
        getDailySteps(store, ownerId, today, today, timeZone),
        getHydration(store, ownerId, today),
      ]);
      return { goals, steps: steps.get(today)?.value ?? null, drunkMl: hydration.beveragesMl };
    },
    [today],
    [version],
  );
}
