import type { FoodProduct } from '@/api/food-schemas';
import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import type { FavoriteFolder } from '@/store/row-words';
import { removeFoodFavorite, saveFoodFavorite, setFoodFavoriteFolder } from '../favorites';
import { type MealTemplate, removeMealTemplate, saveMealTemplate } from '../fixed-meals';
import { readFavorites, readSavedFoods } from './read-saved-foods';
import type { Diary } from './use-diary';

/** The favourites and the fixed meals, and what becomes of them. */
export function useOwnFoods({ addMeal, added, tell, write }: Diary) {
  const { store, session, version } = useApp();
  const { common, foodLibrary } = he;
  const { ownerId } = session;
  const saved = useAsyncData(() => readSavedFoods(store, ownerId), [], [version]);
  const favorites = useAsyncData(() => readFavorites(store, ownerId), [], [version]);

  /** What failed leaves everything as it was, and can be pressed again. */
  const change = (work: Promise<unknown>) => work.catch(() => undefined);

  return {
    saved,
    favorites,

    addTemplate: ({ id, title, items }: MealTemplate) =>
      write(async () => {
        const mealId = await addMeal(title, items);
        // The latest come first, so that a usual breakfast never sinks below the meals of a year.
        await saveMealTemplate(store, ownerId, title, items, id).catch(() => undefined);
        return added(mealId);
      }),

    deleteTemplate: ({ id, title, items }: MealTemplate) =>
      change(
        removeMealTemplate(store, ownerId, id).then(() =>
          tell({
            tone: 'success',
            title: foodLibrary.deleted,
            actionLabel: common.undo,
            onAction() {
              tell(null);
              change(saveMealTemplate(store, ownerId, title, items, id));
            },
          }),
        ),
      ),

    toggleFavorite: (product: FoodProduct, grams: number) =>
      change(
        favorites.data?.codes.has(product.code)
          ? removeFoodFavorite(store, ownerId, product.code)
          : saveFoodFavorite(store, ownerId, product, grams),
      ),

    moveFavorite: (code: string, folder: FavoriteFolder) =>
      change(setFoodFavoriteFolder(store, ownerId, code, folder)),
  };
}
