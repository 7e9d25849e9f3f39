import type { Store } from '@/store/types';
import { getFoodFavoriteFolders, getFoodFavorites } from '../favorites';
import { getFoodQuickAccess } from '../food-usage';

/** What the library opens with: years of favourites and fixed meals are only counted for it. */
export async function readSavedFoods(store: Store, ownerId: string) {
  const [quick, favoriteCount, templateCount] = await Promise.all([
    getFoodQuickAccess(store, ownerId),
    store.count('food_favorite', { ownerId }),
    store.count('meal_template', { ownerId }),
  ]);
  return { quick, favoriteCount, templateCount };
}

export async function readFavorites(store: Store, ownerId: string) {
  const [favorites, folders] = await Promise.all([
    getFoodFavorites(store, ownerId),
    getFoodFavoriteFolders(store, ownerId),
  ]);
  const codes = new Set(favorites.map(({ product }) => product.code));
  return { favorites, folders, codes };
}

export type SavedFavorites = Awaited<ReturnType<typeof readFavorites>>;
