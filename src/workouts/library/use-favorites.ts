import { useAction } from '@/shell/use-action';
import { useApp } from '@/shell/use-app';
import { useAccountReadyOwner } from '../use-account-ready-owner';
import { readWorkoutFavorites, withFavoriteToggled } from './favorites';

/** The workouts that somebody keeps at hand. They stay on this phone. */
export function useFavorites() {
  const { settings, updateSettings } = useApp();
  const ownerId = useAccountReadyOwner();
  const favorites = readWorkoutFavorites(settings.workoutFavoritesByOwner, ownerId);
  const toggling = useAction(async (workoutId: string) => {
    if (ownerId === null) return;
    const next = withFavoriteToggled(favorites, workoutId);
    await updateSettings({ workoutFavoritesByOwner: { [ownerId]: next } });
  });
  return {
    saved: favorites,
    toggle: toggling.run,
    /** Nobody's favourites cannot change. */
    disabled: ownerId === null,
    failed: toggling.failure !== null,
  };
}
