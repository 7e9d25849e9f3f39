/** A stored list may hold what no longer belongs there; whoever is nobody has no favourites. */
export function readWorkoutFavorites(
  byOwner: Readonly<Record<string, unknown>> | undefined,
  ownerId: string | null,
): string[] {
  const stored = ownerId !== null && byOwner && Object.hasOwn(byOwner, ownerId) && byOwner[ownerId];
  if (!Array.isArray(stored)) return [];
  return [...new Set(stored.filter((id) => typeof id === 'string'))];
}

export function withFavoriteToggled(favorites: readonly string[], workoutId: string): string[] {
  return favorites.includes(workoutId)
    ? favorites.filter((id) => id !== workoutId)
    : [...favorites, workoutId];
}
