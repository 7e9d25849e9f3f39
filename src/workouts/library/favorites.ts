/** A stored list may hold what no longer belongs there. */
export function readWorkoutFavorites(stored: unknown): string[] {
  if (!Array.isArray(stored)) return [];
  return [...new Set(stored.filter((id) => typeof id === 'string'))];
}

export function withFavoriteToggled(favorites: readonly string[], workoutId: string): string[] {
  return favorites.includes(workoutId)
    ? favorites.filter((id) => id !== workoutId)
    : [...favorites, workoutId];
}
