import { useState } from 'react';
import { EXERCISES } from '@/catalogue';
import { useFavorites } from './use-favorites';
import { filterWorkoutLibrary, type WorkoutLibraryFilter } from './workout-filter';

type LibraryFilter = WorkoutLibraryFilter & { savedOnly: boolean };

const NO_FILTER: LibraryFilter = {
  category: 'all',
  focus: 'all',
  query: '',
  shortOnly: false,
  savedOnly: false,
};

/** The library's filter, the workouts that pass it, and the favourites. */
export function useLibrary() {
  const [filter, setFilter] = useState(NO_FILTER);
  const favorites = useFavorites();
  const matching = filterWorkoutLibrary(EXERCISES, filter);
  return {
    filter,
    favorites,
    workouts: filter.savedOnly
      ? matching.filter(({ id }) => favorites.saved.includes(id))
      : matching,
    updateFilter: (change: Partial<LibraryFilter>) =>
      setFilter((current) => ({ ...current, ...change })),
    resetFilter: () => setFilter(NO_FILTER),
  };
}

export type Library = ReturnType<typeof useLibrary>;
