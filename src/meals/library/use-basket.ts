import { useRef, useState } from 'react';
import type { FoodProduct } from '@/api/food-schemas';
import { type BasketRow, withAmount, withProduct } from './basket';

type Basket = {
  rows: readonly BasketRow[];
  title: string;
  /** Into the day, and among the fixed meals as well. */
  alsoFixed: boolean;
  /** The meal is in the day already, but could not be kept as a fixed one. */
  isInDay: boolean;
};

const EMPTY: Basket = { rows: [], title: '', alsoFixed: true, isInDay: false };

/** The foods gathered for one meal. */
export function useBasket() {
  const [shown, show] = useState(EMPTY);
  // Two presses may follow each other before anything is drawn.
  const latest = useRef(EMPTY);

  function change(patch: Partial<Basket>) {
    const next = { ...latest.current, isInDay: false, ...patch };
    latest.current = next.rows.length > 0 ? next : EMPTY;
    show(latest.current);
  }

  return {
    ...shown,
    /** As it is at this moment, for whoever kept the basket of an earlier one. */
    now: () => latest.current,
    /** False when there is no room for another product. */
    add(product: FoodProduct, grams: number): boolean {
      const { rows, title } = latest.current;
      const filled = withProduct(rows, product, grams);
      if (filled) change({ rows: filled, title: title || product.name });
      return filled !== null;
    },
    rename: (title: string) => change({ title }),
    setAmount: (code: string, grams: number) =>
      change({ rows: withAmount(latest.current.rows, code, grams) }),
    remove: (code: string) =>
      change({ rows: latest.current.rows.filter(({ product }) => product.code !== code) }),
    toggleFixed() {
      const { alsoFixed, isInDay } = latest.current;
      change({ alsoFixed: !alsoFixed, isInDay });
    },
    markAsInDay: () => change({ isInDay: true }),
    empty: () => change(EMPTY),
    restore: (before: Basket) => change(before),
  };
}

export type MealBasket = ReturnType<typeof useBasket>;
