import type { Store } from '@/store/types';
import { getFoodFavoriteFolders, getFoodFavorites } from '../favorites';
import { getFoodQuickAccess } from '../food-usage';

/** What somebody has in the library of their own. Fixed meals are many, and read when asked for. */
export async function readSavedFoods(store: Store, ownerId: string) {
  const [favorites, favoriteFolders, templateCount, quick] = await Promise.all([
    getFoodFavorites(store, ownerId),
    getFoodFavoriteFolders(store, ownerId),
    store.count('meal_template', { ownerId }),
    getFoodQuickAccess(store, ownerId),
  ]);
  const favoriteCodes = new Set(favorites.map(({ product }) => product.code));
  return { favorites, favoriteCodes, favoriteFolders, templateCount, quick };
}

export type FoodLibraryData = Awaited<ReturnType<typeof readSavedFoods>>;
