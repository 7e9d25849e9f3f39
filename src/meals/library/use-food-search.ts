import { useState } from 'react';
import { getFoodProductByBarcode, searchFoodProducts } from '@/api/food';
import type { FoodProduct } from '@/api/food-schemas';
import { useLatestTask } from '@/screen/use-latest-task';

const LAST_PAGE = 100;
export const SHORTEST_QUERY = 2;

type Found = { products: readonly FoodProduct[]; total: number; page: number };

type Search = {
  text: string;
  /** What was asked last; the text may have changed since. */
  query: string;
  state: 'untouched' | 'searching' | 'done' | 'failed';
  found: Found;
  /** How many questions were answered: another number is a new answer. */
  answers: number;
};

const NOTHING: Found = { products: [], total: 0, page: 1 };

export const isBarcode = (text: string) => /^\d{4,18}$/.test(text.replace(/\s/g, ''));

async function find(query: string, page: number, signal: AbortSignal): Promise<Found> {
  if (!isBarcode(query)) return searchFoodProducts(query, { signal }, page);
  const { product } = await getFoodProductByBarcode(query, { signal });
  return product ? { products: [product], total: 1, page: 1 } : NOTHING;
}

/** A page may repeat a product of the one before. */
function joined(known: Found, next: Found): Found {
  const codes = new Set(known.products.map(({ code }) => code));
  const news = next.products.filter(({ code }) => !codes.has(code));
  return { ...next, products: [...known.products, ...news] };
}

/** Looks for foods by their name or barcode. `onNew` is told when another question begins. */
export function useFoodSearch(onNew: () => void) {
  const [search, setSearch] = useState<Search>({
    text: '',
    query: '',
    state: 'untouched',
    found: NOTHING,
    answers: 0,
  });
  const startTask = useLatestTask();
  const { text, state, found } = search;
  const hasMore = found.products.length > 0 && found.products.length < found.total;

  /** `known` is what the answer goes on from. */
  async function ask(query: string, page: number, known: Found) {
    const signal = startTask();
    const answer = await find(query, page, signal).catch(() => null);
    if (signal.aborted) return;
    setSearch((now) => ({
      ...now,
      state: answer ? 'done' : 'failed',
      found: answer ? joined(known, answer) : known,
      answers: now.answers + (page === 1 ? 1 : 0),
    }));
  }

  function begin(text: string) {
    const query = text.trim();
    if (query.length < SHORTEST_QUERY) return;
    onNew();
    // What was found before stays until there is an answer.
    setSearch((now) => ({ ...now, text, query, state: 'searching' }));
    ask(query, 1, NOTHING);
  }

  return {
    ...search,
    hasMore,
    type(text: string) {
      // Whatever was asked before is asked no more.
      startTask();
      onNew();
      setSearch((now) => ({ ...now, text, state: 'untouched', found: NOTHING }));
    },
    submit: () => begin(text),
    lookUp: begin,
    loadMore() {
      if (state === 'searching' || !hasMore || found.page >= LAST_PAGE) return;
      setSearch((now) => ({ ...now, state: 'searching' }));
      ask(text.trim(), found.page + 1, found);
    },
  };
}
