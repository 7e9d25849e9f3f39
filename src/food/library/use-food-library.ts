import { useLocalSearchParams, useRouter } from 'expo-router';
import { useEffect, useEffectEvent, useState } from 'react';
import { getPopularFoodProducts } from '@/api/food';
import type { FoodProduct } from '@/api/food-schemas';
import { useApp } from '@/shell/use-app';
import { useAsyncData } from '@/shell/use-async-data';
import type { FavoriteFolder } from '@/store/row-words';
import { removeFoodFavorite, saveFoodFavorite, setFoodFavoriteFolder } from '../favorites';
import { type MealTemplate, removeMealTemplate, saveMealTemplate } from '../fixed-meals';
import { recordFoodUsage } from '../food-usage';
import { aiEstimateToTemplateItem, productToTemplateItem } from '../meal-items';
import { firstOf, type MealRouteParams, mealRoute, readMealRoute } from '../meal-time';
import { normalizeFoodBarcode } from '../products';
import { basketItems } from './basket';
import { readFavorites, readSavedFoods } from './read-saved-foods';
import { useBasket } from './use-basket';
import { useDiary } from './use-diary';
import { useFoodEstimate } from './use-food-estimate';
import { useFoodSearch } from './use-food-search';

export type LibrarySegment = 'search' | 'quick' | 'favorites' | 'templates';

type Params = MealRouteParams & { barcode?: string | string[] };

/** Finds foods, keeps those of the owner, and puts them into a day. */
export function useFoodLibrary() {
  const { store, session, today, version, refresh, strings } = useApp();
  const { common, foodLibrary, meal } = strings;
  const { ownerId } = session;
  const router = useRouter();
  const params = useLocalSearchParams<Params>();
  const { date, slot } = readMealRoute(params, today);
  const chosen = date && slot ? { date, slot } : null;
  const [segment, openSegment] = useState<LibrarySegment>('quick');

  const saved = useAsyncData(() => readSavedFoods(store, ownerId), [], [version]);
  const favorites = useAsyncData(() => readFavorites(store, ownerId), [], [version]);
  const popular = useAsyncData(getPopularFoodProducts, []);
  const basket = useBasket();
  const diary = useDiary(chosen);
  const { tell, write } = diary;

  const estimation = useFoodEstimate(({ title, items }) =>
    write(async () => ({
      ...diary.added(await diary.addMeal(title, items.map(aiEstimateToTemplateItem))),
      title: chosen ? foodLibrary.aiAddedToSelectedMeal : foodLibrary.aiAddedToday,
    })),
  );
  const search = useFoodSearch(() => {
    estimation.reset();
    tell(null);
  });

  const barcode = normalizeFoodBarcode(firstOf(params.barcode) ?? '');
  const lookUp = useEffectEvent((code: string) => {
    openSegment('search');
    search.lookUp(code);
    // The same packet may be scanned again.
    router.setParams({ barcode: undefined });
  });
  useEffect(() => {
    if (barcode) lookUp(barcode);
  }, [barcode]);

  /** How often a food was used is worth no failure. */
  const countUse = (product: FoodProduct, grams: number) =>
    recordFoodUsage(store, ownerId, product, grams).catch(() => undefined);

  /** What failed leaves everything as it was, and can be pressed again. */
  const change = (work: Promise<unknown>) => work.then(refresh, () => undefined);

  async function addBasketToDay() {
    const { rows, title, alsoFixed } = basket.now();
    if (rows.length === 0 || title.trim() === '') return;
    await write(async () => {
      const items = basketItems(rows);
      const added = diary.added(await diary.addMeal(title, items));
      await Promise.all(rows.map(({ product, amountG }) => countUse(product, amountG)));
      if (!alsoFixed) {
        basket.empty();
        return added;
      }
      try {
        await saveMealTemplate(store, ownerId, title, items);
      } catch {
        basket.keepAsInDiary();
        return { tone: 'danger', title: foodLibrary.templateSaveFailed };
      }
      basket.empty();
      return { ...added, title: foodLibrary.savedWithTemplate };
    });
  }

  return {
    chosen,
    segment,
    openSegment,
    saved,
    favorites,
    popular,
    basket,
    search,
    estimation,
    notice: diary.notice,
    saving: diary.saving,

    openCapture: () => router.push(mealRoute('/meal/capture', { ...chosen })),
    openScanner: () => router.push(mealRoute('/food/barcode', { ...chosen })),

    addProduct: (product: FoodProduct, grams: number) =>
      write(async () => {
        const items = [productToTemplateItem(product, grams)];
        const mealId = await diary.addMeal(product.name, items);
        await countUse(product, grams);
        return diary.added(mealId);
      }),

    /** `quietly` for whoever shows it in another way. */
    addToBasket(product: FoodProduct, grams: number, quietly = false): boolean {
      const isAdded = basket.add(product, grams);
      if (quietly) tell(null);
      else if (!isAdded) tell({ tone: 'danger', title: meal.itemLimitReached });
      else {
        // The basket stands at the top, and whoever is further down has not to look for it.
        tell({
          tone: 'success',
          title: foodLibrary.addedToBasket,
          actionLabel: chosen ? foodLibrary.saveSelectedMeal : foodLibrary.addMealToday,
          onAction: addBasketToDay,
        });
      }
      return isAdded;
    },

    addBasketToDay,

    saveBasket: () =>
      write(async () => {
        await saveMealTemplate(store, ownerId, basket.title, basketItems(basket.rows));
        basket.empty();
        openSegment('templates');
        return { tone: 'success', title: foodLibrary.templateSaved };
      }),

    addTemplate: ({ id, title, items }: MealTemplate) =>
      write(async () => {
        const mealId = await diary.addMeal(title, items);
        // The latest come first, so that a usual breakfast never sinks below the meals of a year.
        await saveMealTemplate(store, ownerId, title, items, id).catch(() => undefined);
        return diary.added(mealId);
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

export type FoodLibrary = ReturnType<typeof useFoodLibrary>;
