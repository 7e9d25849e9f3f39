import { useState } from 'react';
import { getFoodProductByBarcode, searchFoodProducts } from '@/api/food';
import type { FoodProduct } from '@/api/food-schemas';
import { findByName } from '@/i18n/find-by-name';
import { useApp } from '@/screen/use-app';
import { useRuns } from '@/screen/use-runs';
import { findOwnBarcode, findOwnFoods, foodWords } from '../own-foods';

const LAST_PAGE = 100;
export const SHORTEST_QUERY = 2;

type Found = {
  products: readonly FoodProduct[];
  /** How many of them the server gave, of how many that it has. */
  given: number;
  total: number;
  page: number;
};

type Search = {
  text: string;
  /** What was asked last; the text may have changed since. */
  query: string;
  state: 'untouched' | 'searching' | 'done' | 'failed';
  found: Found;
  /** How many questions were answered: another number is a new answer. */
  answers: number;
};

const NOTHING: Found = { products: [], given: 0, total: 0, page: 1 };

export const isBarcode = (text: string) => /^\d{4,18}$/.test(text.replace(/\s/g, ''));

/** The closest first, whoever knows them; what the server finds in other ways comes after. */
function joined(query: string, own: readonly FoodProduct[], others: readonly FoodProduct[]) {
  const fresh = new Map([...own, ...others].map((product) => [product.code, product]));
  const close = findByName([...fresh.values()], query, foodWords);
  return [...new Set([...close, ...fresh.values()])];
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
  const { store, session } = useApp();
  const { ownerId } = session;
  const beginRun = useRuns();
  const { text, state, found } = search;
  const hasMore = found.given > 0 && found.given < found.total;

  /** Null when the question was not answered. */
  const searchServer = (query: string, page: number, signal: AbortSignal) =>
    searchFoodProducts(query, { signal }, page).catch(() => null);

  async function askForName(query: string, signal: AbortSignal) {
    const [own, answer] = await Promise.all([
      findOwnFoods(store, ownerId, query).catch(() => []),
      searchServer(query, 1, signal),
    ]);
    const { products, total } = answer ?? NOTHING;
    return {
      isAnswered: answer !== null,
      found: { products: joined(query, own, products), given: products.length, total, page: 1 },
    };
  }

  async function askForBarcode(query: string, signal: AbortSignal) {
    const code = query.replace(/\s/g, '');
    const own = await findOwnBarcode(store, ownerId, code).catch(() => null);
    const answer = own
      ? { product: own }
      : await getFoodProductByBarcode(code, { signal }).catch(() => null);
    const products = answer?.product ? [answer.product] : [];
    return { isAnswered: answer !== null, found: { ...NOTHING, products } };
  }

  async function ask(query: string) {
    const signal = beginRun();
    const { isAnswered, found } = await (isBarcode(query) ? askForBarcode : askForName)(
      query,
      signal,
    );
    if (signal.aborted) return;
    const state = isAnswered ? 'done' : 'failed';
    setSearch((now) => ({ ...now, state, found, answers: now.answers + 1 }));
  }

  async function askForMore() {
    const signal = beginRun();
    const answer = await searchServer(search.query, found.page + 1, signal);
    if (signal.aborted) return;
    const codes = new Set(found.products.map(({ code }) => code));
    // A page may repeat a product of the one before.
    const news = answer?.products.filter(({ code }) => !codes.has(code)) ?? [];
    setSearch((now) => ({
      ...now,
      state: answer ? 'done' : 'failed',
      found: answer
        ? {
            products: [...found.products, ...news],
            given: found.given + answer.products.length,
            total: answer.total,
            page: answer.page,
          }
        : found,
    }));
  }

  function begin(text: string) {
    const query = text.trim();
    if (query.length < SHORTEST_QUERY) return;
    onNew();
    // What was found before stays until there is an answer.
    setSearch((now) => ({ ...now, text, query, state: 'searching' }));
    ask(query);
  }

  return {
    ...search,
    hasMore,
    type(text: string) {
      // Whatever was asked before is asked no more.
      beginRun();
      onNew();
      setSearch((now) => ({ ...now, text, state: 'untouched', found: NOTHING }));
    },
    submit: () => begin(text),
    lookUp: begin,
    loadMore() {
      if (state === 'searching' || !hasMore || found.page >= LAST_PAGE) return;
      setSearch((now) => ({ ...now, state: 'searching' }));
      askForMore();
    },
  };
}
