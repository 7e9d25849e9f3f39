import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { FoodProduct } from '@/api/food-schemas';
import { logFailure } from '@/platform/log-failure';
import { useApp } from '@/screen/use-app';
import type { MealCaptureContext } from '../meal-address';
import { addProduct, setProductAmount } from './basket';
import { type Basket, readBasket, saveBasket } from './stored-baskets';

const EMPTY: Basket = { rows: [], title: '', isInDay: false };

/** The basket for one meal. It is stored, and restored when the screen is opened again. */
export function useBasket(mealContext: MealCaptureContext | null) {
  const { store, session, today } = useApp();
  // State, so that the basket keeps its day when the screen is open at midnight.
  const [meal] = useState(mealContext ? `${mealContext.date} ${mealContext.slot}` : today);
  const { ownerId } = session;
  const [rendered, setRendered] = useState(EMPTY);
  // A ref, since there may be a second press before the next render.
  const latest = useRef(EMPTY);

  function change(patch: Partial<Basket>) {
    const next = { ...latest.current, isInDay: false, ...patch };
    latest.current = next.rows.length > 0 ? next : EMPTY;
    setRendered(latest.current);
    saveBasket(store, ownerId, meal, latest.current, today).catch(
      logFailure('saving the meal basket'),
    );
  }

  const restore = useEffectEvent((stored: Basket | null) => {
    if (!stored || latest.current.rows.length > 0) return;
    latest.current = stored;
    setRendered(stored);
  });
  useEffect(() => {
    readBasket(store, ownerId, meal).then(restore).catch(logFailure('reading the meal basket'));
  }, [store, ownerId, meal]);

  return {
    ...rendered,
    /** The basket including changes that are not rendered yet. */
    latest: () => latest.current,
    /** Returns false if the basket is full. */
    add(product: FoodProduct, grams: number): boolean {
      const { title, rows } = latest.current;
      const filled = addProduct(rows, product, grams);
      if (filled) change({ rows: filled, title: title || product.name });
      return filled !== null;
    },
    rename: (title: string) => change({ title }),
    setAmount: (code: string, grams: number) =>
      change({ rows: setProductAmount(latest.current.rows, code, grams) }),
    remove: (code: string) =>
      change({ rows: latest.current.rows.filter(({ product }) => product.code !== code) }),
    markAsInDay: () => change({ isInDay: true }),
    empty: () => change(EMPTY),
  };
}

export type MealBasket = ReturnType<typeof useBasket>;
