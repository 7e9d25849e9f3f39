import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { FoodProduct } from '@/api/food-schemas';
import { useApp } from '@/screen/use-app';
import type { ChosenMeal } from '../meal-address';
import { withAmount, withProduct } from './basket';
import { type Basket, keepBasket, readBasket } from './kept-baskets';

const EMPTY: Basket = { rows: [], title: '', isInDay: false };

/** The foods gathered for one meal, also by an application that the phone has closed since. */
export function useBasket(chosen: ChosenMeal | null) {
  const { store, session, today } = useApp();
  // A basket that is being filled does not move at midnight.
  const [meal] = useState(chosen ? `${chosen.date} ${chosen.slot}` : today);
  const { ownerId } = session;
  const [shown, show] = useState(EMPTY);
  // Two presses may follow each other before anything is drawn.
  const latest = useRef(EMPTY);

  function change(patch: Partial<Basket>) {
    const next = { ...latest.current, isInDay: false, ...patch };
    latest.current = next.rows.length > 0 ? next : EMPTY;
    show(latest.current);
    keepBasket(store, ownerId, meal, latest.current, today).catch(() => undefined);
  }

  const takeUp = useEffectEvent((kept: Basket | null) => {
    if (!kept || latest.current.rows.length > 0) return;
    latest.current = kept;
    show(kept);
  });
  useEffect(() => {
    readBasket(store, ownerId, meal).then(takeUp, () => undefined);
  }, [store, ownerId, meal]);

  return {
    ...shown,
    /** As it is at this moment, for whoever kept the basket of an earlier one. */
    now: () => latest.current,
    /** False when there is no room for another product. */
    add(product: FoodProduct, grams: number): boolean {
      const { title, rows } = latest.current;
      const filled = withProduct(rows, product, grams);
      if (filled) change({ rows: filled, title: title || product.name });
      return filled !== null;
    },
    rename: (title: string) => change({ title }),
    setAmount: (code: string, grams: number) =>
      change({ rows: withAmount(latest.current.rows, code, grams) }),
    remove: (code: string) =>
      change({ rows: latest.current.rows.filter(({ product }) => product.code !== code) }),
    markAsInDay: () => change({ isInDay: true }),
    empty: () => change(EMPTY),
  };
}

export type MealBasket = ReturnType<typeof useBasket>;
