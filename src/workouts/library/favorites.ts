import type { ByOwner } from '@/store/settings';

/** Repairs the stored list: texts only, each once. */
export function readWorkoutFavorites(stored: unknown): string[] {
  if (!Array.isArray(stored)) return [];
  return [...new Set(stored.filter((id) => typeof id === 'string'))];
}

type FavoritesByOwner = ByOwner<string[]>;

/** Creates a function that adds or removes a favourite. It returns false while one is stored. */
export function createWorkoutFavoriteWriter() {
  let isBusy = false;
  return async (
    ownerId: string,
    stored: FavoritesByOwner | undefined,
    workoutId: string,
    write: (next: FavoritesByOwner) => Promise<void>,
  ): Promise<boolean> => {
    if (isBusy) return false;
    isBusy = true;
    const saved = readWorkoutFavorites(stored?.[ownerId]);
    const others = saved.filter((id) => id !== workoutId);
    const next = others.length < saved.length ? others : [...saved, workoutId];
    try {
      await write({ ...stored, [ownerId]: next });
      return true;
    } finally {
      isBusy = false;
    }
  };
}
