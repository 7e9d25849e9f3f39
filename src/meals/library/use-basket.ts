import { useState } from 'react';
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
  const [basket, setBasket] = useState(EMPTY);
  const { rows, title } = basket;

  const change = (patch: Partial<Basket>) =>
    setBasket((known) => {
      const next = { ...known, isInDay: false, ...patch };
      return next.rows.length > 0 ? next : EMPTY;
    });

  return {
    ...basket,
    /** Returns false if the basket is full. */
    add(product: FoodProduct, grams: number): boolean {
      const filled = addProduct(rows, product, grams);
      if (filled) change({ rows: filled, title: title || product.name });
      return filled !== null;
    },
    rename: (title: string) => change({ title }),
    /** Adds grams, or takes them away, down to 1 g. */
    step(code: string, grams: number) {
      const { amountG = 0 } = rows.find(({ product }) => product.code === code) ?? {};
      change({ rows: setProductAmount(rows, code, steppedAmount(amountG, grams, 1)) });
    },
    remove(code: string) {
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
