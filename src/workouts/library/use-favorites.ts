import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import { readWorkoutFavorites, withFavoriteToggled } from './favorites';

/** The owner's favourite workouts, kept in the phone's settings only. The demo owner has none. */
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
    isDisabled: isDemo || toggling.running !== null,
    failed: toggling.failure !== null,
  };
}
