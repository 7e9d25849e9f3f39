import { useState } from 'react';
import { getFoodProductByBarcode, searchFoodProducts } from '@/api/food';
import type { FoodProduct } from '@/api/food-schemas';
import { useLatestTask } from '@/screen/use-latest-task';

const MAX_PAGE = 100;
export const MIN_QUERY_LENGTH = 2;

type Results = { products: readonly FoodProduct[]; total: number; page: number };

type Search = {
  text: string;
  /** The text of the last search. `text` may have changed since. */
  query: string;
  state: 'untouched' | 'searching' | 'done' | 'failed';
  found: Results;
  /** The number of finished searches. It changes whenever there are new results. */
  searchCount: number;
};

const NO_RESULTS: Results = { products: [], total: 0, page: 1 };

const isBarcode = (text: string) => /^\d{4,18}$/.test(text.replace(/\s/g, ''));

async function find(query: string, page: number, signal: AbortSignal): Promise<Results> {
  if (!isBarcode(query)) return searchFoodProducts(query, { signal }, page);
  const { product } = await getFoodProductByBarcode(query, { signal });
  return product ? { products: [product], total: 1, page: 1 } : NO_RESULTS;
}

/** Appends a page, without products that an earlier one has already. */
function appendPage(earlier: Results, next: Results): Results {
  const codes = new Set(earlier.products.map(({ code }) => code));
  const added = next.products.filter(({ code }) => !codes.has(code));
  return { ...next, products: [...earlier.products, ...added] };
}

type SearchEvents = {
  /** The text was edited. */
  onEdit: () => void;
  /** A search has started. */
  onSearch: () => void;
};

/** Searches the catalogue by name or barcode. */
export function useFoodSearch({ onEdit, onSearch }: SearchEvents) {
  const [search, setSearch] = useState<Search>({
    text: '',
    query: '',
    state: 'untouched',
    found: NO_RESULTS,
    searchCount: 0,
  });
  const startTask = useLatestTask();
  const { text, state, found } = search;
  const hasMore = found.products.length > 0 && found.products.length < found.total;

  /** Loads a page, and appends it to the earlier ones. */
  async function load(query: string, pageNumber: number, earlier: Results) {
    const signal = startTask();
    const page = await find(query, pageNumber, signal).catch(() => null);
    if (signal.aborted) return;
    setSearch((now) => ({
      ...now,
      state: page ? 'done' : 'failed',
      found: page ? appendPage(earlier, page) : earlier,
      searchCount: now.searchCount + (pageNumber === 1 ? 1 : 0),
    }));
  }

  function start(text: string) {
    const query = text.trim();
    if (query.length < MIN_QUERY_LENGTH) return;
    onSearch();
    // The previous results stay until the new ones arrive, but no more of them can be loaded.
    setSearch((now) => ({
      ...now,
      text,
      query,
      state: 'searching',
      found: { ...now.found, total: 0 },
    }));
    load(query, 1, NO_RESULTS);
  }

  return {
    ...search,
    hasMore,
    changeText(text: string) {
      // Cancels the running search.
      startTask();
      onEdit();
      setSearch((now) => ({ ...now, text, state: 'untouched', found: NO_RESULTS }));
    },
    submit: () => start(text),
    lookUp: start,
    loadMore() {
      if (state === 'searching' || !hasMore || found.page >= MAX_PAGE) return;
      setSearch((now) => ({ ...now, state: 'searching' }));
      load(text.trim(), found.page + 1, found);
    },
  };
}
