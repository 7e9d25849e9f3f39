import { useLocalSearchParams, useRouter } from 'expo-router';
import { useEffect, useEffectEvent, useState } from 'react';
import { getPopularFoodProducts } from '@/api/food';
import type { FoodProduct } from '@/api/food-schemas';
import { counted } from '@/i18n/counted';
import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { useLatest } from '@/screen/use-latest';
import { saveFixedMeal } from '../fixed-meals';
import { recordFoodUsage } from '../food-usage';
import { firstOf, type MealRouteParams, mealRoute, readMealRoute } from '../meal-address';
import { foodItemOfEstimate, foodItemOfProduct } from '../meal-items';
import { normalizeFoodBarcode } from '../products/products';
import { useMealDay } from '../use-meal-day';
import { basketItems, basketTitle } from './basket';
import { useAddToDay } from './use-add-to-day';
import { useBasket } from './use-basket';
import { useFoodEstimate } from './use-food-estimate';
import { useFoodSearch } from './use-food-search';
import { useLeaving } from './use-leaving';
import { useSavedFoods } from './use-saved-foods';

type LibrarySegment = 'search' | 'quick' | 'favorites' | 'fixedMeals';

type Params = MealRouteParams & { barcode?: string | string[] };

/** Finds foods, keeps those of the owner, and puts them into a day. */
export function useFoodLibrary() {
  const { store, session } = useApp();
  const { foodLibrary, meal } = he;
  const { ownerId } = session;
  const router = useRouter();
  const params = useLocalSearchParams<Params>();
  const mealDay = useMealDay(params);
  const [segment, openSegment] = useState<LibrarySegment>('quick');

  const addLabel = mealDay.isJustToday ? foodLibrary.addToday : foodLibrary.saveSelectedMeal;

  const popular = useAsyncData(getPopularFoodProducts, []);
  const { date, slot } = mealDay.meal;
  const basket = useBasket(mealDay.isChosen ? `${date} ${slot}` : date);
  const day = useAddToDay(mealDay);
  const { showNotice, write } = day;
  const ownFoods = useSavedFoods(day);

  const estimation = useFoodEstimate(({ title, items }, onRemoved) =>
    write(`estimate:${title}`, async () => ({
      ...(await day.addMeal(title, items.map(foodItemOfEstimate), onRemoved)),
      title: mealDay.isJustToday ? foodLibrary.aiAddedToday : foodLibrary.aiAddedToSelectedMeal,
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

  async function addBasketToDay(): Promise<boolean> {
    const gathered = basket.now();
    const { rows, alsoFixed } = gathered;
    if (rows.length === 0) return false;
    return write('basket', async () => {
      const items = basketItems(rows);
      const title = basketTitle(gathered);
      const added = await day.addMeal(title, items, () => basket.restore(gathered));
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

  // A message stays while somebody chooses another meal for the basket.
  const addBasketNow = useLatest(addBasketToDay);

  const captureAt = (more: { name?: string }) =>
    router.push(
      mealRoute('/meal/capture', { ...(mealDay.isJustToday ? {} : mealDay.meal), ...more }),
    );

  return {
    ...ownFoods,
    mealDay,
    /** What the buttons say that put something into the day. */
    addLabel,
    leave: useLeaving(basket, addBasketToDay),
    segment,
    openSegment,
    popular,
    basket,
    search,
    estimation,
    notice: day.notice,
    saving: day.saving,
    removals: day.removals,

    openCapture: () => captureAt({}),
    enterByHand: (name: string) => captureAt({ name }),
    openScanner: () =>
      router.push(mealRoute('/food/barcode', readMealRoute(params, mealDay.meal.date))),

    addProduct: (product: FoodProduct, grams: number) =>
      write(`${product.code}:${grams}`, async () => {
        const added = await day.addMeal(product.name, [foodItemOfProduct(product, grams)]);
        await countUse(product, grams);
        return added;
      }),

    addToBasket(product: FoodProduct, grams: number): boolean {
      const what = `${product.code}:${grams} into the basket`;
      if (day.isRepeated(what)) return true;
      const isAdded = basket.add(product, grams);
      showNotice(
        isAdded
          ? {
              tone: 'success',
              title: foodLibrary.addedToBasket,
              // Another text after each press, or a screen reader would tell only of the first.
              body: `${product.name} · ${counted(basket.now().rows.length, 'products')}`,
              // The basket stands at the top, and whoever is further down has not to look for it.
              actionLabel: addLabel,
              onAction: () => addBasketNow()(),
            }
          : { tone: 'danger', title: meal.itemLimitReached },
      );
      if (isAdded) day.remember(what);
      return isAdded;
    },

    addBasketToDay,

    saveBasket: () =>
      write('fixed meal', async () => {
        const items = basketItems(basket.rows);
        await saveFixedMeal(store, ownerId, basketTitle(basket), items);
        basket.empty();
        openSegment('fixedMeals');
        return { tone: 'success', title: foodLibrary.templateSaved };
      }),
  };
}

export type FoodLibrary = ReturnType<typeof useFoodLibrary>;
