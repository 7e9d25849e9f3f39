import { useEffect, useState } from 'react';
import { useApp } from '@/shell/use-app';
import { isRestDay, setRestDay } from '@/store/day-plans';

export function useRestDay() {
  const { store, session, today, version, stepsTarget, plannedWorkoutId, refresh } = useApp();
  const { ownerId } = session;
  const [isResting, setResting] = useState<boolean | null>(null);
  const [saving, setSaving] = useState(false);

  // biome-ignore lint/correctness/useExhaustiveDependencies: new data may bring another plan
  useEffect(() => {
    let current = true;
    isRestDay(store, ownerId, today).then(
      (answer) => {
        if (current) setResting(answer);
      },
      () => undefined,
    );
    return () => {
      current = false;
    };
  }, [store, ownerId, today, version]);

  const toggle = async () => {
    if (isResting === null) return;
    setSaving(true);
    try {
      const plan = { isRest: !isResting, stepsTarget, workoutId: plannedWorkoutId };
      await setRestDay(store, ownerId, today, plan);
      setResting(plan.isRest);
      refresh();
    } catch {
      // The day stays as it was, and the button can be pressed again.
    } finally {
      setSaving(false);
    }
  };

  return { isResting, saving, toggle };
}
export type RestDay = ReturnType<typeof useRestDay>;
