import { useLocalSearchParams, useRouter } from 'expo-router';
import { useEffect, useEffectEvent, useState } from 'react';
import { getPopularFoodProducts } from '@/api/food';
import type { FoodProduct } from '@/api/food-schemas';
import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { saveFixedMeal } from '../fixed-meals';
import { recordFoodUsage } from '../food-usage';
import { firstOf, type MealRouteParams, mealRoute, readMealRoute } from '../meal-address';
import { foodItemOfEstimate, foodItemOfProduct } from '../meal-items';
import { normalizeFoodBarcode } from '../products/products';
import { basketItems } from './basket';
import { useAddToDay } from './use-add-to-day';
import { useBasket } from './use-basket';
import { useFoodEstimate } from './use-food-estimate';
import { useFoodSearch } from './use-food-search';
import { useSavedFoods } from './use-saved-foods';

type LibrarySegment = 'search' | 'quick' | 'favorites' | 'fixedMeals';

type Params = MealRouteParams & { barcode?: string | string[] };

/** Finds foods, keeps those of the owner, and puts them into a day. */
export function useFoodLibrary() {
  const { store, session, today } = useApp();
  const { foodLibrary, meal } = he;
  const { ownerId } = session;
  const router = useRouter();
  const params = useLocalSearchParams<Params>();
  const { date, slot } = readMealRoute(params, today);
  const chosen = date && slot ? { date, slot } : null;
  const [segment, openSegment] = useState<LibrarySegment>('quick');

  const popular = useAsyncData(getPopularFoodProducts, []);
  const basket = useBasket();
  const day = useAddToDay(chosen);
  const { showNotice, write } = day;
  const ownFoods = useSavedFoods(day);

  const estimation = useFoodEstimate(({ title, items }) =>
    write(async () => ({
      ...day.addedNotice(await day.addMeal(title, items.map(foodItemOfEstimate))),
      title: chosen ? foodLibrary.aiAddedToSelectedMeal : foodLibrary.aiAddedToday,
    })),
  );
  const search = useFoodSearch(() => {
    estimation.reset();
    showNotice(null);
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

  async function addBasketToDay() {
    const { rows, title, alsoFixed } = basket.now();
    if (rows.length === 0 || title.trim() === '') return;
    await write(async () => {
      const items = basketItems(rows);
      const added = day.addedNotice(await day.addMeal(title, items));
      await Promise.all(rows.map(({ product, amountG }) => countUse(product, amountG)));
      if (!alsoFixed) {
        basket.empty();
        return added;
      }
      try {
        await saveFixedMeal(store, ownerId, title, items);
      } catch {
        basket.markAsInDay();
        return { tone: 'danger', title: foodLibrary.templateSaveFailed };
      }
      basket.empty();
      return { ...added, title: foodLibrary.savedWithTemplate };
    });
  }

  return {
    ...ownFoods,
    chosen,
    segment,
    openSegment,
    popular,
    basket,
    search,
    estimation,
    notice: day.notice,
    saving: day.saving,

    openCapture: () => router.push(mealRoute('/meal/capture', { ...chosen })),
    openScanner: () => router.push(mealRoute('/food/barcode', { ...chosen })),

    addProduct: (product: FoodProduct, grams: number) =>
      write(async () => {
        const items = [foodItemOfProduct(product, grams)];
        const mealId = await day.addMeal(product.name, items);
        await countUse(product, grams);
        return day.addedNotice(mealId);
      }),

    /** `quietly` for whoever shows it in another way. */
    addToBasket(product: FoodProduct, grams: number, quietly = false): boolean {
      const isAdded = basket.add(product, grams);
      if (quietly) showNotice(null);
      else if (!isAdded) showNotice({ tone: 'danger', title: meal.itemLimitReached });
      else {
        // The basket stands at the top, and whoever is further down has not to look for it.
        showNotice({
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
        await saveFixedMeal(store, ownerId, basket.title, basketItems(basket.rows));
        basket.empty();
        openSegment('fixedMeals');
        return { tone: 'success', title: foodLibrary.templateSaved };
      }),
  };
}

export type FoodLibrary = ReturnType<typeof useFoodLibrary>;
