import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import { readWorkoutFavorites, withFavoriteToggled } from './favorites';

/** The workouts that somebody keeps at hand. They stay on this phone. */
export function useFavorites() {
  const { session, settings, updateSettings } = useApp();
  const { ownerId } = session;
  const saved = readWorkoutFavorites(settings.workoutFavoritesByOwner?.[ownerId]);
  const toggling = useAction((workoutId: string) => {
    const next = withFavoriteToggled(saved, workoutId);
    return updateSettings({ workoutFavoritesByOwner: { [ownerId]: next } });
  });
  return {
    saved,
    toggle: toggling.run,
    isSaving: toggling.running !== null,
    failed: toggling.failure !== null,
  };
}
