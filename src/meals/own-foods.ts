/*
 * Finds foods in the phone's store by name or by barcode. Both lookups search one merged list of
 * an owner's used and favourite products, and pass only what they return through
 * `normalizeFoodProduct`.
 */
import type { FoodProduct } from '@/api/food-schemas';
import { findByName } from '@/i18n/find-by-name';
import type { Store } from '@/store/types';
import { normalizeFoodProduct } from './products/products';

/** What a food is found by. */
export const foodWords = ({ name, brand }: FoodProduct) => `${name} ${brand ?? ''}`;

/** The foods that somebody used or keeps among the favourites: the phone knows them without a network. */
async function readOwnFoods(store: Store, ownerId: string): Promise<FoodProduct[]> {
  const [used, kept] = await Promise.all([
    store.all('food_usage', { where: { ownerId } }),
    store.all('food_favorite', { where: { ownerId } }),
  ]);
  const products = [...used, ...kept].map(({ product }) => product as FoodProduct);
  // A Map keeps a repeated key at its first position but with its last value. A product that is
  // both used and a favourite therefore appears once, in the place of the used one, with the
  // favourite's copy.
  return [...new Map(products.map((product) => [product.code, product])).values()];
}

export async function findOwnFoods(store: Store, ownerId: string, name: string) {
  const found = findByName(await readOwnFoods(store, ownerId), name, foodWords);
  return found.map(normalizeFoodProduct);
}

export async function findOwnBarcode(store: Store, ownerId: string, code: string) {
  const found = (await readOwnFoods(store, ownerId)).find((product) => product.code === code);
  return found ? normalizeFoodProduct(found) : null;
}
