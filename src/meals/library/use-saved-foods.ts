import { useState } from 'react';
import type { FoodProduct } from '@/api/food-schemas';
import { he } from '@/i18n/he';
import { logFailure } from '@/platform/log-failure';
import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import type { FavoriteFolder } from '@/store/enums';
import type { Store } from '@/store/types';
import {
  getFoodFavoriteFolders,
  getFoodFavorites,
  removeFoodFavorite,
  saveFoodFavorite,
  setFoodFavoriteFolder,
} from '../favorites';
import { type FixedMeal, removeMealTemplate } from '../fixed-meals';
import { getFoodQuickAccess } from '../food-usage';
import type { AddToDay } from './use-add-to-day';

/** Data for the library's first view. Favourites and fixed meals are only counted, to open it faster. */
async function readSavedFoods(store: Store, ownerId: string) {
  const [quick, favoriteCount, fixedMealCount] = await Promise.all([
    getFoodQuickAccess(store, ownerId),
    store.count('food_favorite', { ownerId }),
    store.count('meal_template', { ownerId }),
  ]);
  return { quick, favoriteCount, fixedMealCount };
}

async function readFavorites(store: Store, ownerId: string) {
  const [favorites, folders] = await Promise.all([
    getFoodFavorites(store, ownerId),
    getFoodFavoriteFolders(store, ownerId),
  ]);
  const codes = new Set(favorites.map(({ product }) => product.code));
  return { favorites, folders, codes };
}

export type SavedFavorites = Awaited<ReturnType<typeof readFavorites>>;
export type FolderFilter = 'all' | FavoriteFolder;

/** Reads and changes the favourites and fixed meals. */
export function useSavedFoods({ addMeal, showNotice, write }: AddToDay) {
  const { store, session, version } = useApp();
  const { foodLibrary } = he;
  const { ownerId } = session;
  const saved = useAsyncData(() => readSavedFoods(store, ownerId), [], { refreshOn: [version] });
  const favorites = useAsyncData(() => readFavorites(store, ownerId), [], { refreshOn: [version] });
  const [folderFilter, filterByFolder] = useState<FolderFilter>('all');

  return {
    saved,
    favorites,
    folderFilter,
    filterByFolder,

    addFixedMeal: ({ title, items }: FixedMeal) => write(() => addMeal(title, items)),

    deleteFixedMeal: ({ id }: FixedMeal) =>
      removeMealTemplate(store, ownerId, id)
        .then(() => showNotice({ tone: 'success', title: foodLibrary.deleted }))
        .catch(logFailure('deleting a fixed meal')),

    toggleFavorite: (product: FoodProduct, grams: number) =>
      (favorites.data?.codes.has(product.code)
        ? removeFoodFavorite(store, ownerId, product.code)
        : saveFoodFavorite(store, ownerId, product, grams)
      ).catch(logFailure('changing a favourite')),

    moveFavorite: (code: string, folder: FavoriteFolder) =>
      setFoodFavoriteFolder(store, ownerId, code, folder).catch(logFailure('moving a favourite')),
  };
}
