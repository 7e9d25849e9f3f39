import { useState } from 'react';
import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import { createWorkoutFavoriteWriter, readWorkoutFavorites } from './favorites';

/** The owner's favourite workouts, kept in the phone's settings only. The demo owner has none. */
export function useFavorites() {
  const { session, settings, updateSettings } = useApp();
  const { ownerId, isDemo } = session;
  const stored = settings.workoutFavoritesByOwner;
  const [write] = useState(createWorkoutFavoriteWriter);
  const toggling = useAction((workoutId: string) =>
    write(ownerId, stored, workoutId, (workoutFavoritesByOwner) =>
      updateSettings({ workoutFavoritesByOwner }),
    ),
  );
  return {
    saved: isDemo ? [] : readWorkoutFavorites(stored?.[ownerId]),
    toggle: (workoutId: string) => (isDemo ? undefined : void toggling.run(workoutId)),
    isDisabled: isDemo || toggling.running !== null,
    failed: toggling.failure !== null,
  };
}
