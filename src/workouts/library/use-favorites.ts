import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import { readWorkoutFavorites, withFavoriteToggled } from './favorites';

/** The workouts that somebody keeps at hand. They stay on this phone. */
export function useFavorites() {
  const { session, settings, updateSettings } = useApp();
  const { ownerId, isDemo } = session;
  const saved = isDemo ? [] : readWorkoutFavorites(settings.workoutFavoritesByOwner?.[ownerId]);
  const toggling = useAction((workoutId: string) => {
    const next = withFavoriteToggled(saved, workoutId);
    return updateSettings({ workoutFavoritesByOwner: { [ownerId]: next } });
  });
  return {
    saved,
    toggle: (workoutId: string) => (isDemo ? undefined : void toggling.run(workoutId)),
    /** One is being saved, or nobody is there to keep any. */
    isDisabled: isDemo || toggling.running !== null,
    failed: toggling.failure !== null,
  };
}
