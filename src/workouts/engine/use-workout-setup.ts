import type { Exercise } from '@/catalogue';
import { useApp } from '@/screen/use-app';
import type { AppSettings } from '@/store/settings';
import { activeOrder, reconcilePlan, type WorkoutPlan } from './workout-plan';
import { normalizePreferences, type WorkoutPreferences } from './workout-preferences';

/** How the owner does this workout, and how all of theirs run; both can be changed. */
export function useWorkoutSetup({ id, steps }: Pick<Exercise, 'id' | 'steps'>) {
  const { session, settings, updateSettings } = useApp();
  const { ownerId } = session;
  const plans = settings.workoutPlansByOwner?.[ownerId];
  const plan = reconcilePlan(plans?.[id], steps.length);

  // A control shows what is stored, so one that could not be changed stays as it was.
  const save = (patch: Partial<AppSettings>) => void updateSettings(patch).catch(() => undefined);
  return {
    plan,
    order: activeOrder(plan, steps.length),
    preferences: normalizePreferences(settings.workoutPreferencesByOwner?.[ownerId]),
    savePlan: (next: WorkoutPlan) =>
      save({ workoutPlansByOwner: { [ownerId]: { ...plans, [id]: next } } }),
    savePreferences: (next: WorkoutPreferences) =>
      save({ workoutPreferencesByOwner: { [ownerId]: next } }),
  };
}
