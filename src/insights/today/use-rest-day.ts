import { useAction } from '@/shell/use-action';
import { useApp } from '@/shell/use-app';
import { useAsyncData } from '@/shell/use-async-data';
import { isRestDay, setRestDay } from '@/store/day-plans';

export function useRestDay() {
  const { store, session, today, version, stepsTarget, plannedWorkoutId, refresh } = useApp();
  const { ownerId } = session;
  const { data: isResting } = useAsyncData(
    () => isRestDay(store, ownerId, today),
    [today],
    [version],
  );
  const { run: toggle, running } = useAction(async () => {
    const plan = { isRest: !isResting, stepsTarget, workoutId: plannedWorkoutId };
    await setRestDay(store, ownerId, today, plan);
    refresh();
  });
  return { isResting, saving: running !== null, toggle };
}
export type RestDay = ReturnType<typeof useRestDay>;
