/** Repairs the stored list: texts only, each once. */
export function readWorkoutFavorites(stored: unknown): string[] {
  if (!Array.isArray(stored)) return [];
  return [...new Set(stored.filter((id) => typeof id === 'string'))];
}

export function withFavoriteToggled(favorites: readonly string[], workoutId: string): string[] {
  return favorites.includes(workoutId)
    ? favorites.filter((id) => id !== workoutId)
    : [...favorites, workoutId];
}
