import { useLocalSearchParams, useRouter } from 'expo-router';
import { useEffect, useEffectEvent, useState } from 'react';
import { getPopularFoodProducts } from '@/api/food';
import type { FoodProduct } from '@/api/food-schemas';
import { he } from '@/i18n/he';
import { logFailure } from '@/platform/log-failure';
import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { useVisitState } from '@/screen/use-visit-state';
import type { BannerProps } from '@/ui';
import { saveMealTemplate } from '../fixed-meals';
import { recordFoodUsage } from '../food-usage';
import { firstOf, type MealRouteParams, mealRoute, readMealContext } from '../meal-address';
import { aiEstimateToTemplateItem, productToTemplateItem } from '../meal-items';
import { normalizeFoodBarcode } from '../products/products';
import { basketItems } from './basket';
import { useAddToDay } from './use-add-to-day';
import { type Basket, useBasket } from './use-basket';
import { useFoodEstimate } from './use-food-estimate';
import { useFoodSearch } from './use-food-search';
import { useSavedFoods } from './use-saved-foods';

type LibrarySegment = 'search' | 'quick' | 'favorites' | 'templates';

type Params = MealRouteParams & { barcode?: string | string[] };

/** The state of the food library, and everything its screen does. */
export function useFoodLibrary() {
  const { store, session, today } = useApp();
  const { foodLibrary, meal } = he;
  const { ownerId } = session;
  const router = useRouter();
  const params = useLocalSearchParams<Params>();
  const mealContext = readMealContext(params, today);
  const [segment, openSegment] = useState<LibrarySegment>('quick');

  const popular = useAsyncData(getPopularFoodProducts, []);
  const basket = useBasket();
  const day = useAddToDay(mealContext);
  const { addMeal, showNotice, write } = day;
  const ownFoods = useSavedFoods(day);

  const estimation = useFoodEstimate(({ title, items }) =>
    write(async () => ({
      ...(await addMeal(title, items.map(aiEstimateToTemplateItem))),
      title: mealContext ? foodLibrary.aiAddedToSelectedMeal : foodLibrary.aiAddedToday,
    })),
  );
  const search = useFoodSearch({
    onEdit: estimation.reset,
    onSearch() {
      estimation.reset();
      showNotice(null);
    },
  });

  const barcode = normalizeFoodBarcode(firstOf(params.barcode) ?? '');
  const lookUp = useEffectEvent((code: string) => {
    openSegment('search');
    search.lookUp(code);
    // Cleared, so that scanning the same barcode again is a change.
    router.setParams({ barcode: undefined });
  });
  useEffect(() => {
    if (barcode) lookUp(barcode);
  }, [barcode]);

  const [openingDay] = useState(today);
  const [visitDay] = useVisitState(today);
  // On return on another day, only a meal that was begun already keeps the address's day and slot.
  const isOutdated = visitDay !== openingDay && basket.rows.length === 0;
  useEffect(() => {
    if (isOutdated) router.setParams({ date: undefined, slot: undefined });
  }, [isOutdated, router]);

  /** Never fails, since the food itself was added. */
  const countUse = (product: FoodProduct, grams: number) =>
    recordFoodUsage(store, ownerId, product, grams).catch(logFailure('counting the use of a food'));

  /** Does nothing if an earlier press has emptied the basket already. */
  function writeBasket(work: (basket: Basket) => Promise<BannerProps>) {
    if (basket.rows.length > 0) write(() => work(basket));
  }

  return {
    ...ownFoods,
    /** The meal for which the library was opened; null in general mode. */
    mealContext,
    segment,
    openSegment,
    popular,
    basket: {
      ...basket,
      remove(code: string) {
        basket.remove(code);
        // The notice may say that this food waits to be saved.
        showNotice(null);
      },
    },
    search,
    estimation,
    notice: day.notice,
    saving: day.saving,

    /** Comes back to a basket, which would be lost with the library. */
    openCapture() {
      const returns = basket.rows.length > 0 ? '1' : null;
      router.push(mealRoute('/meal/capture', { ...mealContext, returns }));
    },
    openScanner: () => router.push(mealRoute('/food/barcode', { ...mealContext })),

    addProduct: (product: FoodProduct, grams: number) =>
      write(async () => {
        const added = await addMeal(product.name, [productToTemplateItem(product, grams)]);
        await countUse(product, grams);
        return added;
      }),

    /** Without `showsNotice` the caller shows the result. */
    addToBasket(product: FoodProduct, grams: number, showsNotice = true): boolean {
      const isAdded = basket.add(product, grams);
      if (!showsNotice) showNotice(null);
      else if (isAdded)
        showNotice({ tone: 'success', title: foodLibrary.addedToBasket, body: product.name });
      else showNotice({ tone: 'danger', title: meal.itemLimitReached });
      return isAdded;
    },

    addBasketToDay: (alsoFixed: boolean) =>
      writeBasket(async ({ rows, title }) => {
        const items = basketItems(rows);
        const added = await addMeal(title, items);
        await Promise.all(rows.map(({ product, amountG }) => countUse(product, amountG)));
        if (!alsoFixed) {
          basket.empty();
          return added;
        }
        try {
          await saveMealTemplate(store, ownerId, title, items);
        } catch {
          basket.markAsInDay();
          return { tone: 'danger', title: foodLibrary.templateSaveFailed };
        }
        basket.empty();
        return { ...added, title: foodLibrary.savedWithTemplate };
      }),

    saveBasket: () =>
      writeBasket(async ({ rows, title }) => {
        await saveMealTemplate(store, ownerId, title, basketItems(rows));
        basket.empty();
        openSegment('templates');
        return { tone: 'success', title: foodLibrary.templateSaved };
      }),
  };
}

export type FoodLibrary = ReturnType<typeof useFoodLibrary>;
