import type { Exercise } from '@/catalogue';
import { logFailure } from '@/platform/log-failure';
import { useApp } from '@/screen/use-app';
import type { AppSettings } from '@/store/settings';
import { activeOrder, reconcilePlan, type WorkoutPlan } from './workout-plan';
import { normalizePreferences, type WorkoutPreferences } from './workout-preferences';

/** The owner's step plan for this workout, and their run preferences for all workouts. */
export function useWorkoutSetup({ id, steps }: Pick<Exercise, 'id' | 'steps'>) {
  const { session, settings, updateSettings } = useApp();
  const { ownerId } = session;
  const plans = settings.workoutPlansByOwner?.[ownerId];
  const plan = reconcilePlan(plans?.[id], steps.length);

  // The controls show the stored values, so after a failure they keep the old one.
  const save = (patch: Partial<AppSettings>) =>
    void updateSettings(patch).catch(logFailure('saving the workout setup'));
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
