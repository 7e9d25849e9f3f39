import { useRef, useState } from 'react';
import type { FoodProduct } from '@/api/food-schemas';
import { steppedAmount } from '../amounts';
import { addProduct, type BasketRow, setProductAmount } from './basket';

export type Basket = {
  rows: readonly BasketRow[];
  title: string;
  /** Added to the day already, but saving it as a fixed meal has failed. */
  isInDay: boolean;
};

const EMPTY: Basket = { rows: [], title: '', isInDay: false };

/** The basket for one meal. */
export function useBasket() {
  const [rendered, setRendered] = useState(EMPTY);
  // A ref, since there may be a second press before the next render.
  const latest = useRef(EMPTY);

  function change(patch: Partial<Basket>) {
    const next = { ...latest.current, isInDay: false, ...patch };
    latest.current = next.rows.length > 0 ? next : EMPTY;
    setRendered(latest.current);
  }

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
    /** Adds grams, or takes them away, down to 1 g. */
    step(code: string, grams: number) {
      const { rows } = latest.current;
      const { amountG = 0 } = rows.find(({ product }) => product.code === code) ?? {};
      change({ rows: setProductAmount(rows, code, steppedAmount(amountG, grams, 1)) });
    },
    remove(code: string) {
      const { rows, title } = latest.current;
      const left = rows.filter(({ product }) => product.code !== code);
      const removed = rows.find(({ product }) => product.code === code);
      // The meal is no longer named after a food that it does not have.
      const isNamedAfterIt = title === removed?.product.name;
      change({ rows: left, title: isNamedAfterIt ? left[0]?.product.name : title });
    },
    markAsInDay: () => change({ isInDay: true }),
    empty: () => change(EMPTY),
  };
}

export type MealBasket = ReturnType<typeof useBasket>;
