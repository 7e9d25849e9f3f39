import { useState } from 'react';
import { EXERCISES } from '@/catalogue';
import { useFavorites } from './use-favorites';
import { filterWorkoutLibrary, type WorkoutLibraryFilter } from './workout-filter';

type LibraryChoice = WorkoutLibraryFilter & { savedOnly: boolean };

const EVERYTHING: LibraryChoice = {
  category: 'all',
  focus: 'all',
  query: '',
  shortOnly: false,
  savedOnly: false,
};

/** What somebody looks for in the library, and what there is of it. */
export function useLibrary() {
  const [choice, setChoice] = useState(EVERYTHING);
  const favorites = useFavorites();
  const suiting = filterWorkoutLibrary(EXERCISES, choice);
  return {
    choice,
    favorites,
    workouts: choice.savedOnly ? suiting.filter(({ id }) => favorites.saved.includes(id)) : suiting,
    choose: (change: Partial<LibraryChoice>) => setChoice((known) => ({ ...known, ...change })),
    reset: () => setChoice(EVERYTHING),
  };
}

export type Library = ReturnType<typeof useLibrary>;
